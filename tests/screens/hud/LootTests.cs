/*
 * Checks how loot icons pop out, rest, fly to their goal on the HUD and return to their pool, and
 * how sounds, warnings, notes and rising texts go with them. Some tests drop a single icon from
 * the pool; others go through the loot feedback service, which makes the icons and notes itself.
 * The waits matter, since the tests look at the state between the stages of a flight.
 */
using ORV.Helpers;
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using static ORV.Views.LootItem;

namespace ORV.Tests.Screens;

/// <summary>Loot on its way to the HUD.</summary>
public sealed class LootTests : HudTest
{
    private static readonly Vector3 Corner = new(100, 900, 0);

    [Fact]
    public void EachKindRestsFliesToItsGoalAndGoes()
    {
        (LootItem Icon, Component Goal)[] flights =
        [
            (Drop(LootTypeEnum.InventoryItem), Hud.InventoryButton),
            (Drop(LootTypeEnum.Exp), Hud.ExpBar),
            (Drop(LootTypeEnum.Premium), Hud.CurrencyHud.ResourceIcon),
            (Drop(LootTypeEnum.Water), Hud.WaterHud.ResourceIcon),
            (Drop(LootTypeEnum.CoopCoins), Hud.CurrencyHud),
            (Drop(LootTypeEnum.KnowledgePlant), Hud.CharacterImage),
            (Drop(LootTypeEnum.PetShard), Hud.CharacterImage),
        ];
        // ConvertAll reads the positions now, whereas the Select in the assertion reads them after
        // the wait.
        var starts = Array.ConvertAll(flights, flight => flight.Icon.Root.Transform.Position);

        // The stages of a flight: still at rest at 0.75 s, at the goal at 1.45 s, and gone at 1.9
        // s.
        Pass(0.75f);
        Assert.Equal(starts, flights.Select(flight => flight.Icon.Root.Transform.Position));

        Pass(0.7f);
        Assert.All(flights, flight => AssertAt(flight.Goal.ScreenCenter, flight.Icon));

        Pass(0.45f);
        Assert.DoesNotContain(flights, flight => IsShown(flight.Icon));
    }

    [Fact]
    public void OnlyAHigherPriorityTakesAnIconOver()
    {
        List<string> arrivals = [];
        // This kind is used where the test itself sets the goal by calling AnimateToPosition.
        var icon = Drop(LootTypeEnum.None);
        // Claim 1 outranks claim 0, claim 2 merely equals it and claim 3 is lower, so claim 1
        // keeps the icon. Its goal is Corner * 1. The callbacks of the losing claims must not run,
        // not even that of claim 0, which was there first.
        GoalPriority[] claims = [GoalPriority.Fallback, GoalPriority.Normal, GoalPriority.Normal, GoalPriority.Fallback];

        foreach (var (index, priority) in claims.Index())
            icon.AnimateToPosition(Corner * index, priority, () => arrivals.Add($"claim {index}"));
        Pass(2);

        Assert.Equal(["claim 1"], arrivals);
        AssertAt(Corner, icon);
    }

    [Fact]
    public void AfterThreeSecondsAnIconGoesAndItsNextUseStartsAfresh()
    {
        bool hasArrived = false;
        var icon = Drop(LootTypeEnum.None);
        // The goal is set at 2.5 s and the icon is gone by 3.1 s, before it arrives: even an
        // important flight does not prolong its life.
        Pass(2.5f);
        icon.AnimateToPosition(Corner, GoalPriority.Important, () => hasArrived = true);
        Pass(0.6f);
        Assert.False(IsShown(icon));

        // The pool hands out the same object again. At 2.9 s it is still shown, so its time
        // started anew, and the old callback has not run, so the earlier goal was dropped.
        Assert.Same(icon, Drop(LootTypeEnum.None));
        Pass(2.9f);
        Assert.Equal((true, false), (IsShown(icon), hasArrived));
    }

    [Fact]
    public void WhatFliesInTheWorldIsNotSeenOverAWindow()
    {
        var fromWorld = Drop(LootTypeEnum.Exp);
        Ui.Show(ScreenType.Buffs);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Buffs));
        var fromWindow = Drop(LootTypeEnum.Exp);
        Pass(0.1f);

        // The picture is checked, not the object: the icon from the world goes on existing while
        // its image is switched off. The icon dropped after the window opened stays visible.
        Assert.Equal((false, true), (fromWorld.Image.IsEnabled, fromWindow.Image.IsEnabled));
    }

    [Fact]
    public void TheBackpackWarnsWhenWhatOverfillsItHasArrived()
    {
        var backpack = Game.Models.Get<InventoryModel>();
        // Adds as many entries as the backpack has places, on top of what it holds, so it is full
        // whatever the login put there. Repeat uses one and the same stack for each entry.
        backpack.Items.AddRange(Enumerable.Repeat(Stack("item_HANDS_Club"), backpack.Size));

        Drop(LootTypeEnum.InventoryItem);
        Pass(1.5f);
        // The warning waits for the icon: it is still off 1.5 s after the drop and on at 2 s.
        Assert.False(Hud.InventoryWarningIcon!.ActiveSelf);

        Pass(0.5f);
        Assert.True(Hud.InventoryWarningIcon.ActiveSelf);
    }

    [Fact]
    public void LootBecomesIconsOfItsKindsAndReportsWhenAllHaveArrived()
    {
        List<LootTypeEnum> kinds = [];
        Game.Broker.Sub<LootDroppedInScene>(dropped => kinds.Add(dropped.Data.LootType));
        bool isDone = false;

        Game.Get<LootFeedbackService>().SpawnLootFeedback(
            [Stack("item_MATERIAL_Branch", 40), Stack("item_CONSUMABLE_Gem")], () => isDone = true);
        Pass(1.5f);
        // Forty branches come as just fifteen icons, and the gem adds one of another kind. The
        // callback reports once, after the whole group, which is why it is still silent at 1.5 s.
        Assert.Equal([.. Enumerable.Repeat(LootTypeEnum.InventoryItem, 15), LootTypeEnum.Premium], kinds);
        Assert.False(isDone);

        Pass(1);
        Assert.True(isDone);
    }

    [Fact]
    public void LootThatWasClaimedIsHeardAndPopsOutWhereThePlayerClicked()
    {
        var loot = new LootReceivedMessage([Stack("item_MATERIAL_Branch")]);
        List<Vector2> starts = [];
        Game.Broker.Sub<LootDroppedInScene>(dropped => starts.Add(dropped.Data.Root.Transform.Position.XY));
        Sounds.Clear();
        // Loot that nobody has claimed makes no sound. It may not drop an icon either, as the
        // single start position at the end shows.
        Game.Broker.Pub(loot);
        Assert.Empty(Sounds);

        Game.World.Input.Press(0, Corner.XY);
        Game.Step();
        // Called while the button is down, this prepares the feedback for the next loot message.
        // The loot arrives a second after the release and still starts within 200 of the click, so
        // the place must have been remembered.
        Game.Get<LootFeedbackService>().SpawnLootFeedbackForNextRecievedLoot();
        Game.World.Input.Release(0, Corner.XY);
        Pass(1);
        Game.Broker.Pub(loot);
        Pass(0.1f);
        Assert.Equal([SfxConstants.SfxResource.XPIndicator], Sounds);
        Assert.InRange(Vector2.Distance(Corner.XY, Assert.Single(starts)), 0, 200);
    }

    [Fact]
    public void WhatTheBackpackDoesNotShowIsSaidToBeKeptElsewhere()
    {
        string[] ReadNotes() =>
            [.. Game.World.Scenes.FindComponents<LootNote>().Select(note => $"{note.Amount.Value} {note.Place.Value}")];

        Game.Get<LootFeedbackService>().SpawnLootFeedback(
        [
            Stack("item_MATERIAL_Branch"), Stack("item_CONSUMABLE_Shells", 2),
            Stack("item_CONSUMABLE_ShardPiglet", 3), Stack("item_CONSUMABLE_ShardMonkey"),
        ]);
        Pass(1);
        const string Charms = "Charms win pets over and make them stronger.";
        // Branches go to the backpack and get no note. Two shells are told as +50, the amount they
        // are worth, and the charms by their count.
        Assert.Equal(["+50 The trader takes shells.", $"+3 {Charms}", $"+1 {Charms}"], ReadNotes());

        Pass(4);
        Assert.Empty(ReadNotes());
    }

    [Fact]
    public void NoNoteSaysThatIsKeptWhatAFullPurseSells()
    {
        var coins = Game.Get<CurrencyService>().GetCurrency("coop_coins")!;
        coins.Amount = coins.Definition.MaxStack;
        var charms = Game.Get<CurrencyService>().GetCurrency("shards_piglet")!;
        // Charms are measured by what was collected, coins by the amount held, so each is filled
        // through a different property.
        charms.Collected = charms.Definition.MaxStack;

        Game.Get<LootFeedbackService>().SpawnLootFeedback(
            [Stack("item_CONSUMABLE_CoopCoin"), Stack("item_CONSUMABLE_ShardPiglet"), Stack("item_CONSUMABLE_ShardMonkey")]);
        Pass(1);

        Assert.Equal("+1", Assert.Single(Game.World.Scenes.FindComponents<LootNote>()).Amount.Value);
    }

    /// <summary>Some loot is shown before it is booked, some after. The coin that fills the purse is paid for as well.</summary>
    [Theory]
    [InlineData(47, false, "+3")]
    [InlineData(47, true, "+2")]
    [InlineData(44, true, "+5")]
    [InlineData(50, true, "")]
    public void ANoteTellsOfWhatAnAlmostFullPurseKeeps(int held, bool isBooked, string told)
    {
        Game.Get<CurrencyService>().GetCurrency("coop_coins")!.Amount = held;
        var coins = Stack("item_CONSUMABLE_CoopCoin", 5);
        if (isBooked)
        {
            // Booked without feedback, or the grant could add a note of its own to the one under
            // test.
            Game.Get<InventoryService>().GrantLoot(
                [coins], Game.Models.Get<InventoryModel>(), InventoryService.LootFeedbackType.DontShowLootFeedback);
        }

        Game.Get<LootFeedbackService>().SpawnLootFeedback([coins]);
        Pass(1);

        // Joining the texts gives an empty string when there is no note, and would show a surplus
        // one.
        Assert.Equal(told, string.Concat(Game.World.Scenes.FindComponents<LootNote>().Select(note => note.Amount.Value)));
    }

    [Fact]
    public void ANoteWaitsUntilNoWindowCouldHideThePrizeBehindIt()
    {
        // The sum is 0 whether a note is missing or merely transparent, and 1 when a single note
        // is fully visible.
        float Visibility() => Game.World.Scenes.FindComponents<LootNote>().Sum(note => note.Group.Alpha);

        Ui.Show(ScreenType.Buffs);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.Buffs));
        for (int prize = 0; prize < 2; prize++)
            Game.Get<LootFeedbackService>().SpawnLootFeedback([Stack("item_CONSUMABLE_Shells")]);
        Pass(5);
        Assert.Equal(0, Visibility());

        Ui.Hide(ScreenType.Buffs);
        Pass(1);
        // Two prizes of one shell each, won behind the window, are told as one note of +50.
        Assert.Equal("+50", Assert.Single(Game.World.Scenes.FindComponents<LootNote>()).Amount.Value);
        Assert.Equal(1, Visibility());
    }

    [Fact]
    public void GainsRiseAsTextsUnlessTheyAreNothing()
    {
        var texts = Hud.LootTextComponent;
        // No experience and a missing knowledge point are both valid messages, which must show
        // nothing and not fail.
        Game.Broker.Pub(new ExpGainedMessage(0));
        Game.Broker.Pub(new KnowledgePointUsedEvent(null!));
        Pass(0.3f);
        Assert.Equal(("", ""), (Read(texts.ExpText), Read(texts.KnowledgePointText)));

        var point = new KnowledgePointModel { Type = Proto.KnowledgeType.PLANT, Amount = 4, RegionDefinition = null! };
        Game.Broker.Pub(new ExpGainedMessage(36));
        Game.Broker.Pub(new KnowledgePointUsedEvent(point));
        Pass(0.3f);
        Assert.Equal("36 XP", Read(texts.ExpText));
        Assert.Equal($"4 {Game.Get<LocalizationService>().GetTranslation("Knowledge.PLANT")}", Read(texts.KnowledgePointText));

        HideAndShowAgain();
        Assert.Equal(("", ""), (Read(texts.ExpText), Read(texts.KnowledgePointText)));

        // A faded text may keep its old words, so a text with alpha 0 reads as empty.
        static string Read(Text text) => text.RequireComponent<CanvasGroup>().Alpha > 0 ? text.Value : "";
    }

    [Fact]
    public void AMagnetWaitsAndThenSwallowsTheParticles()
    {
        // The particles live for 60 and no new ones are made, so when the count falls to 0 within
        // 2.9 s it is the magnet's doing and not their age.
        var effect = new GameObject("Sparks").AddComponent(new ParticleEffect { Rate = 0, Lifetime = new Vector2(60) });
        effect.Emit(5);
        effect.GameObject.AddComponent(new ParticleMagnet { TargetReached = 1 }).Init(effect, new Vector3(0, -8, 0));

        Pass(0.9f);
        // The target lies below, at -8, so particles that still rise at 0.9 s have not been drawn
        // in yet.
        Assert.All(effect.Particles.ToArray(), particle => Assert.True(particle.Velocity.Y > 0));
        Assert.Equal(5, effect.Count);

        Pass(2);
        Assert.Equal(0, effect.Count);
    }

    private static void AssertAt(Vector3 goal, LootItem icon) =>
        Assert.InRange(Vector3.Distance(goal, icon.Root.Transform.Position), 0, 0.5f);
}
