using ORV.Combat;
using ORV.Models;
using ORV.Samples;
using ORV.Server;
using ORV.Services;
using ORV.Tests;
using ORV.Views;

namespace Bench;

/// <summary>
/// Fights each enemy group of the campaign as a sensible player with the level, gear, meal and pet that one has by then.
/// Each stage's last group is also fought with older and newer gear, and at double speed; its ordinary groups also without
/// pet; and all but the champions of gates by players who know one action only or answer no heavy blow, which tells what a
/// choice is worth.
/// </summary>
/// <remarks><c>BALANCE_STAGES</c> names the stages, and <c>BALANCE_ROUNDS</c> the battles against each group.</remarks>
internal sealed class BattleBalance : IBenchmark
{
    private const int Arena = 19;

    /// <summary>Nobody is to die there who has only just learnt to strike, so a battle may cost less than elsewhere.</summary>
    private const int FirstShore = 2, Lookout = 30;

    /// <summary>A single lizard before the pet's lesson, to breathe again.</summary>
    private const int Breather = 163;

    /// <summary>From here on, whoever has one habit is to feel it; before, a tenth more time or health will do.</summary>
    private const int GrownUpLevel = 12;
    private const float LeastCost = 0.08f;
    private const float HighestCost = 0.25f;
    private const float MostPetsLost = 0.25f;
    private const float LeastCostOfBoss = 0.2f;
    private const float HighestCostOfBoss = 0.33f;
    private const float HeedlessPaysTimes = 1.5f;
    private const float MostWithoutRing = 0.1f;

    /// <summary>Of a boss's falls, those before which nobody has seen him in flames.</summary>
    private const float MostWithoutFlames = 0.05f;

    /// <summary>By so much the mean of the few battles of a stage may miss the cost that many would show.</summary>
    private const float Scatter = 0.03f;

    /// <summary>Costs scatter more than lengths do, so the battles that tell them are fought so many times as often.</summary>
    private const int RoundsForCosts = 6;

    private readonly int _rounds = Setting.Read("BALANCE_ROUNDS", 5);
    private readonly List<Worth> _worths = [];

    public string Name => "balance";

    /// <summary>
    /// Ordinary battles are won, last 10 to 40 seconds on average, and cost 8 to 25 % of the health in each stage. A boss takes
    /// about half a minute, and mostly loses, but not before he has burned. A pet mostly outlasts an ordinary battle. In each
    /// stage a good choice beats a single action, with a pet and without, and no battle comes to the mark from which all blows
    /// grow. A partner lives to see a champion.
    /// </summary>
    public bool Run()
    {
        Console.WriteLine($"{"stage",5} {"level",5}  {"enemies",-36}{"",-28} "
            + "seconds  clock  health lost  won  injured  rings  pet out");
        List<Battle> all = [];
        List<string> faults = [];
        foreach (var (id, level) in LevelCheck.Way.Where(stop => Setting.Picks(stop.Stage)))
        {
            var stage = GameDesign.Sample.StageContents[id];
            if (stage.EnemyGroups.Count == 0)
                continue;

            Loadout usual = new(level);
            var battles = FightAll(usual, stage);
            all.AddRange(battles);
            if (stage.EnemyGroups.FindAll(group => !HasBoss(group)) is [_, ..] groups && id != Breather)
                faults.AddRange(FindFaults(usual, stage, groups, battles));
            faults.AddRange(GameDesign.Sample.Stages[id].coop_only
                ? PartnerTries.FindFaults(usual with { HasPet = false }, stage)
                : FindFaultsOfBosses(usual, stage, battles));
        }

        if (all.Count == 0)
        {
            Console.WriteLine("Nobody fights there.");
            return true;
        }

        faults.AddRange(all.Where(battle => battle.Clock >= CombatService.DoomTimerStart)
            .Select(battle => $"{string.Join(' ', battle.Group)} lasts beyond the mark.").Distinct());
        faults.AddRange(
            from battle in all
            where HasBoss(battle.Group) && battle is { Speed: 1, HealthLost: < 1 }
            group battle by string.Join(' ', battle.Group) into falls
            let unseen = falls.Average(battle => battle.HasBurned ? 0f : 1)
            where unseen > MostWithoutFlames
            select $"{falls.Key} falls without having burned in {unseen:P0} of the battles.");
        faults.ForEach(Console.WriteLine);
        if (_worths.Count > 0)
        {
            Console.WriteLine($"the best single habit takes {_worths.Average(worth => worth.Time):0.00} times as long as a choice"
                + $", and costs {_worths.Average(worth => worth.Cost):0.0} times the health");
        }

        return AreOfGoodLength(all) && faults.Count == 0;
    }

    private static bool AreOfGoodLength(List<Battle> all)
    {
        var ordinary = all.FindAll(battle => battle.Speed == 1 && !HasBoss(battle.Group));
        var bosses = all.FindAll(battle => battle.Speed == 1 && HasBoss(battle.Group));
        float withoutRing = ordinary.Average(battle => battle.Rings == 0 ? 1f : 0);
        Console.WriteLine($"ordinary battles: {ordinary.Average(battle => battle.Seconds):0} s"
            + $", {ordinary.Average(battle => battle.HealthLost):P0} of the health"
            + $", {ordinary.Average(battle => battle.Rings):0.0} rings, none in {withoutRing:P0}");
        return ordinary.TrueForAll(battle => battle.HealthLost < 1)
            && withoutRing <= MostWithoutRing
            && ordinary.Average(battle => battle.Seconds) is > 10 and < 40
            && bosses.GroupBy(battle => string.Join(' ', battle.Group)).All(battles =>
                battles.Average(battle => battle.Seconds) is > 20 and < 50
                && battles.Count(battle => battle.HealthLost < 1) > battles.Count() / 2);
    }

    /// <summary>Chuck, whom everybody meets in the first hour, is none.</summary>
    private static bool HasBoss(List<string> group) =>
        GameDesign.Sample.Profile.enemies.Exists(enemy => enemy is { elite: true, level: >= 5 } && group.Contains(enemy.type!));

    /// <summary>Those in other gear are only shown.</summary>
    private List<Battle> FightAll(Loadout usual, StageContent stage)
    {
        var battles = Show(usual, stage, "", stage.EnemyGroups, times: RoundsForCosts);
        var last = stage.EnemyGroups[^1..];
        Show(usual with { GearSteps = -1 }, stage, "old gear", last);
        Show(usual with { GearSteps = 1 }, stage, "new gear", last);
        return [.. battles, .. Show(usual, stage, "double speed", last, speed: 2)];
    }

    /// <summary>
    /// A boss is about his heavy blows, so they cost whoever answers none of them about twice as much. The champion of a gate is
    /// not counted: a friend takes half of it.
    /// </summary>
    private IEnumerable<string> FindFaultsOfBosses(Loadout usual, StageContent stage, List<Battle> battles)
    {
        foreach (var group in stage.EnemyGroups.FindAll(HasBoss))
        {
            var chosen = battles.FindAll(battle => battle.Group == group && battle.Speed == 1);
            foreach (string habit in FindBetterHabits(usual, stage, [group]))
                yield return habit;

            float cost = chosen.Average(battle => battle.HealthLost);
            float heedless = Show(usual, stage, "heedless", [group], new Habit(IsHeedless: true), times: RoundsForCosts)
                .Average(battle => battle.HealthLost);
            if (cost < LeastCostOfBoss - Scatter || cost > HighestCostOfBoss + Scatter || heedless < HeedlessPaysTimes * cost)
                yield return $"{string.Join(' ', group)} costs {cost:P0} in stage {stage.Id}, and {heedless:P0} the heedless.";
        }
    }

    private IEnumerable<string> FindFaults(Loadout usual, StageContent stage, List<List<string>> groups, List<Battle> battles)
    {
        var chosen = battles.FindAll(battle => groups.Contains(battle.Group) && battle.Speed == 1);
        float cost = chosen.Average(battle => battle.HealthLost);
        if (cost > HighestCost + Scatter || (cost < LeastCost - Scatter && stage.Id is not (FirstShore or Lookout)))
            yield return $"In stage {stage.Id}, an ordinary battle costs {cost:P0}.";

        float petsLost = chosen.Average(battle => battle.PetFell ? 1f : 0);
        if (petsLost > MostPetsLost)
            yield return $"In stage {stage.Id}, the pet falls in {petsLost:P0} of the ordinary battles.";

        foreach (string habit in FindBetterHabits(usual, stage, groups))
            yield return habit;
        if (!usual.FightsWithPet)
            yield break;

        foreach (string habit in FindBetterHabits(usual with { HasPet = false }, stage, groups))
            yield return habit;
    }

    /// <summary>
    /// One action only, or to answer no heavy blow, is to take clearly longer than a sensible choice, or to cost clearly more
    /// health, also for whoever hits every ring. Luck makes some look as good in a few battles; they get as many as the choice
    /// had before they count.
    /// </summary>
    private IEnumerable<string> FindBetterHabits(Loadout loadout, StageContent stage, List<List<string>> groups)
    {
        string company = loadout.FightsWithPet ? "" : ", without pet";
        Habit skilled = new(RingsHit: 1, BlowsNoticed: 1);
        var chosen = Show(loadout, stage, $"all rings{company}", groups, skilled, times: RoundsForCosts);
        var (slower, dearer) = loadout.Level < GrownUpLevel ? (1.1f, 1.1f) : (1.33f, 2);

        // A choice that costs next to nothing would make any scratch look dear.
        float cost = Math.Max(Scatter, chosen.Average(battle => battle.HealthLost));
        Worth best = new(float.MaxValue, float.MaxValue);
        foreach (string? action in loadout.Attacks.Append(null))
        {
            var worth = Try(action, times: 1);
            if (IsAsGood(worth))
                worth = Try(action, RoundsForCosts);
            if (IsAsGood(worth))
                yield return $"In stage {stage.Id}{company}, {NameOf(action)} is as good as any choice.";
            if (worth.Time * worth.Cost < best.Time * best.Cost)
                best = worth;
        }

        _worths.Add(best);

        bool IsAsGood(Worth worth) => worth.Time < slower && worth.Cost < dearer;

        static string NameOf(string? action) => action is null ? "heedless" : $"only {action}";

        Worth Try(string? action, int times)
        {
            Habit habit = new(action, IsHeedless: action is null, RingsHit: 1);
            var stubborn = Show(loadout, stage, NameOf(action) + company, groups, habit, times: times);
            return new Worth(
                stubborn.Average(battle => battle.Seconds) / chosen.Average(battle => battle.Seconds),
                stubborn.Average(battle => battle.HealthLost) / cost);
        }
    }

    private List<Battle> Show(
        Loadout loadout,
        StageContent stage,
        string variant,
        List<List<string>> groups,
        Habit? habit = null,
        int speed = 1,
        int times = 1)
    {
        var all = Fight(loadout, stage, groups, habit, speed, times * _rounds).ToList();
        foreach (var battles in all.GroupBy(battle => battle.Group))
        {
            float Average(Func<Battle, float> measure) => battles.Average(measure);
            string names = string.Join(' ', battles.Key.Select(type => type["enemy_".Length..]));
            Console.WriteLine($"{stage.Id,5} {loadout.Level,5}  {names,-36}{variant,-28}"
                + $" {Average(battle => battle.Seconds),7:0} {Average(battle => battle.Clock),6:0}"
                + $"  {Average(battle => battle.HealthLost),11:P0} {Average(battle => battle.HealthLost < 1 ? 1 : 0),5:P0}"
                + $" {Average(battle => battle.Injured ? 1 : 0),8:P0} {Average(battle => battle.Rings),6:0.0}"
                + $" {Average(battle => battle.PetFell ? 1 : 0),8:P0}");
        }

        return all;
    }

    /// <summary>One battle after the other, with a new start after each defeat.</summary>
    private static IEnumerable<Battle> Fight(
        Loadout loadout, StageContent stage, List<List<string>> groups, Habit? habit, int speed, int rounds)
    {
        Rig? rig = null;
        foreach (var group in groups)
        {
            for (int round = 0; round < rounds; round++)
            {
                rig ??= loadout.Starts(new Rig(new RigSettings { Seed = round + 1 }).KeepsThePeace()).EntersStage(Arena);
                var battle = Fight(rig, stage, group, habit, speed, new Random(round));
                yield return battle;
                if (battle.HealthLost < 1)
                {
                    rig.LeavesVictory();
                    continue;
                }

                rig.Dispose();
                rig = null;
            }
        }

        rig?.Dispose();
    }

    private static Battle Fight(
        Rig rig, StageContent stage, List<string> group, Habit? habit, int speed, Random random)
    {
        Loadout.Recovers(rig);
        foreach (var enemy in Ambush.Spring(rig.Container, [.. group]))
            enemy.Group.CombatPattern = stage.GroupPattern;
        rig.Settle().EntersBattle();
        if (rig.Combat().Speed != speed)
            rig.Get<CombatService>().ToggleSpeed();
        var enemies = rig.Combat().AliveEnemies.ToList();
        SensiblePlayer fighter = new(rig, random, habit);
        float seconds = fighter.Fights();
        var player = rig.Combat().PlayerParticipant!;
        return new Battle(
            group,
            seconds,
            1 - (float)player.Health / player.Model.AttributeCurrent.MaxHitpoints,
            rig.Models.Get<CharacterModel>().StageBuffs.Values.Any(buff => buff.BuffDef.IsDebuff()),
            rig.Models.Get<CharacterModel>().EquippedPet is { Alive: false },
            rig.Combat().DoomTimer,
            fighter.Rings,
            speed,
            enemies.Exists(enemy => HasBurned(enemy, rig.Combat())));
    }

    /// <summary>The last wound does not count: whoever has fallen burns no more.</summary>
    private static bool HasBurned(MonsterCombatParticipant enemy, CombatModel combat) => enemy.IsInRage && combat.Log
        .SelectMany(result => result.Effects.OfType<CombatEffectDamage>())
        .Where(hit => hit.Target == enemy && hit is { Damage: > 0, Block: false, Dodged: false })
        .SkipLast(1).Skip(enemy.MonsterModel.Definition.RageCount - 1)
        .Any(wound => wound.Damage >= CombatParticipantStatusView.EnragingHpChange * enemy.MonsterModel.Definition.HitPoints);

    /// <param name="Clock">Seconds of the game's clock, which runs four times as fast at double speed.</param>
    private sealed record Battle(
        List<string> Group,
        float Seconds,
        float HealthLost,
        bool Injured,
        bool PetFell,
        float Clock,
        int Rings,
        int Speed,
        bool HasBurned);

    /// <summary>How long the battles of a player with one habit take, and what they cost, as shares of a choice's.</summary>
    private sealed record Worth(float Time, float Cost);
}
