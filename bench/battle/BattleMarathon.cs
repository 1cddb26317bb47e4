using ORV.Combat;
using ORV.Models;
using ORV.Samples;
using ORV.Tests;
using ORV.Ui;
using ORV.UI;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench;

/// <summary>
/// Fights every enemy by random clicks, at three frame rates and both speeds. Each battle must end without an error line,
/// which is also how a watchdog speaks, and time must keep coming back to the chosen speed.
/// </summary>
/// <remarks><c>BATTLES_FROM</c> and <c>BATTLES_TO</c> are the first and the last seed; each is a few battles.</remarks>
internal sealed class BattleMarathon : IBenchmark
{
    private const int Stage = 19;
    private const int SeedsEach = 5;
    private const float LongestBattleSeconds = 900;

    /// <summary>Two quick-time events that follow each other, and a hit stop.</summary>
    private const float LongestOddTimeSeconds = 5;

    private static readonly int[] FrameRates = [20, 60, 144];

    private readonly Dictionary<string, int> _counts = [];

    public string Name => "battles";

    public bool Run()
    {
        var (from, to) = (Setting.Read("BATTLES_FROM", 1), Setting.Read("BATTLES_TO", int.MaxValue));
        var all = from enemy in EnemyTypes() from rate in FrameRates from speed in new[] { 1, 2 } select (enemy, rate, speed);
        foreach (var (index, (enemy, rate, speed)) in all.Index())
        {
            int seed = index + 1;
            if (seed < from || seed > to)
                continue;

            try
            {
                FightSeries(enemy, rate, speed, seed);
            }
            catch (Exception failure)
            {
                Count("failed");
                Console.WriteLine($"{enemy}, {rate} frames a second, speed {speed}, seed {seed}: {failure.Message}");
            }
        }

        Console.WriteLine(string.Join(", ", _counts.Select(count => $"{count.Value} {count.Key}")));
        return !_counts.ContainsKey("failed");
    }

    private static List<string> EnemyTypes()
    {
        using var rig = new Rig().LogIn();
        return [.. rig.Models.Get<BalancingModel>().Enemies.Keys];
    }

    private void Count(string what) => _counts[what] = _counts.GetValueOrDefault(what) + 1;

    /// <summary>One battle after the other in one stage, until a defeat makes a new start necessary.</summary>
    private void FightSeries(string enemy, int rate, int speed, int seed)
    {
        var random = new Random(seed);
        for (int fought = 0; fought < SeedsEach;)
        {
            using var rig =
                new Rig(new RigSettings { Seed = random.Next() }).KeepsThePeace().Start().EntersStage(Stage);
            while (++fought <= SeedsEach && Fight(rig, enemy, 1f / rate, speed, random))
            {
                // A finger that still taps at the fighters may have closed the card.
                if (rig.Shows(ScreenType.BattleEnd))
                    rig.LeavesVictory();
                else
                    rig.WaitsForStage();
            }
        }
    }

    private bool Fight(Rig rig, string enemy, float frameSeconds, int speed, Random random)
    {
        Equip(rig, enemy, random);
        string[] others = [.. rig.Models.Get<BalancingModel>().Enemies.Keys];
        rig.IsAmbushedBy([enemy, .. random.GetItems<string>([enemy, enemy, others[random.Next(others.Length)]], random.Next(5))]);
        rig.EntersBattle();

        bool mayRevive = random.Next(2) == 0;
        while (!PlayUntilAScreenOpens(rig, frameSeconds, speed, random))
        {
            if (!mayRevive)
            {
                rig.Taps(InAStage.EndJourney);
                rig.Sees(OnTheMap.Water);
                break;
            }

            mayRevive = false;
            Count("revivals");
            rig.Taps(InAStage.Revive);
        }

        rig.Step(30);
        Xunit.Assert.Equal(1, rig.World.Clock.TimeScale);
        Count(rig.Combat().Victory ? "won" : "lost");
        return rig.Combat().Victory && !rig.Get<UiService>().IsVisible(ScreenType.GameOver);
    }

    /// <summary>
    /// A player who is about a match for the enemy, with the first blow of some weapon and any two other actions.
    /// </summary>
    private static void Equip(Rig rig, string enemy, Random random)
    {
        var (player, data) = (rig.Models.Get<CharacterModel>(), rig.Models.Get<BalancingModel>());
        player.AttributeBase = data.Levels[Math.Min(data.MaxLevel, data.Enemies[enemy].Level + 8)].Clone().AttributeBase;
        player.AttributeBase.Attack *= 2;
        ORV.Rules.AttributeRules.SetModifier(player, player.AttributeModifier);
        player.Health = player.AttributeCurrent.MaxHitpoints;
        player.Equipment[0].ItemDefinition.CombatActions =
            [.. random.GetItems(FirstBlows(data), 1), .. random.GetItems([.. data.CombatActions.Values], 2)];
        if (random.Next(4) == 0 && rig.Models.Get<StageModel>().CoopPartnerModel is null)
            Ambush.BringPartner(rig.Container, "Thrust");
        rig.Settle();
    }

    private static CombatActionDefinition[] FirstBlows(BalancingModel data) =>
        [.. data.Items.Values.Where(item => item.Category == ItemCategory.Hands).Select(item => item.CombatActions[0])];

    /// <returns>Whether the screen is the victory's.</returns>
    private bool PlayUntilAScreenOpens(Rig rig, float frameSeconds, int speed, Random random)
    {
        var (ui, combat) = (rig.Get<UiService>(), rig.Combat());
        var hud = ui.GetLoadedBaseView<ORV.Views.BattleHudView>(ScreenType.BattleHud)!;
        float oddTime = 0;
        for (float time = 0; !ui.IsVisible(ScreenType.GameOver) && !combat.BattleEnded; time += frameSeconds)
        {
            Xunit.Assert.True(time < LongestBattleSeconds, "The battle does not end.");
            oddTime = rig.World.Clock.TimeScale == combat.Speed ? 0 : oddTime + frameSeconds;
            Xunit.Assert.True(oddTime < LongestOddTimeSeconds, $"The time scale stays at {rig.World.Clock.TimeScale}.");
            if (random.NextSingle() < 4 * frameSeconds)
                rig.World.Input.Tap(combat.Speed != speed ? CentreOf(hud.SpeedButton) : PickSpot(rig, random));

            rig.Step(1, frameSeconds);
        }

        return combat.Victory;
    }

    private Vector2 PickSpot(Rig rig, Random random)
    {
        if (rig.QuicktimeButton() is { } button && random.Next(6) == 0)
        {
            Count("quick-time taps");
            return CentreOf(button);
        }

        var (slots, fighters) =
            (rig.ActionSlots(), rig.Combat().Participants.FindAll(fighter => fighter.IsCurrentlyParticipating));
        return random.Next(4) > 0
            ? CentreOf(slots[random.Next(slots.Count)])
            : rig.PlaceOf(fighters[random.Next(fighters.Count)]);
    }

    private static Vector2 CentreOf(Component widget) => ((RectTransform)widget.Transform).ScreenRect.Center;
}
