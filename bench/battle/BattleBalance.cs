using ORV.Models;
using ORV.Samples;
using ORV.Server;
using ORV.Services;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Fights each enemy group of the campaign as a sensible player with the level, gear, meal and pet that one has by then.
/// Each stage's last group is also fought without pet, and with older and newer gear.
/// </summary>
/// <remarks><c>BALANCE_STAGES</c> names the stages, and <c>BALANCE_ROUNDS</c> the battles against each group.</remarks>
internal sealed class BattleBalance : IBenchmark
{
    private const int Arena = 19;

    private readonly int _rounds = int.Parse(Environment.GetEnvironmentVariable("BALANCE_ROUNDS") ?? "5");
    private readonly string[] _stages = Environment.GetEnvironmentVariable("BALANCE_STAGES")?.Split(',') ?? [];

    public string Name => "balance";

    /// <summary>Ordinary battles are won and last 15 to 45 seconds on average; a boss takes a minute, and mostly loses.</summary>
    public bool Run()
    {
        List<Battle> all = [];
        Console.WriteLine($"{"stage",5} {"level",5}  {"enemies",-36}{"",-10} seconds  health lost  won  injured");
        foreach (var (id, level) in LevelCheck.Way.Where(stop => _stages.Length == 0 || _stages.Contains($"{stop.Stage}")))
        {
            var content = GameDesign.Sample.StageContents[id];
            if (content.EnemyGroups.Count == 0)
                continue;

            Loadout usual = new(level);
            all.AddRange(Show(usual, content, "", content.EnemyGroups));
            var last = content.EnemyGroups[^1..];
            Show(usual with { HasPet = false }, content, "no pet", last);
            Show(usual with { GearSteps = -1 }, content, "old gear", last);
            Show(usual with { GearSteps = 1 }, content, "new gear", last);
        }

        var ordinary = all.FindAll(battle => !HasBoss(battle.Group));
        return ordinary.TrueForAll(battle => battle.HealthLost < 1)
            && ordinary.Average(battle => battle.Seconds) is > 15 and < 45
            && all.Except(ordinary).GroupBy(battle => string.Join(' ', battle.Group)).All(battles =>
                battles.Average(battle => battle.Seconds) is > 40 and < 100
                && battles.Count(battle => battle.HealthLost < 1) > battles.Count() / 2);
    }

    /// <summary>Chuck, whom everybody meets in the first hour, is none.</summary>
    private static bool HasBoss(List<string> group) =>
        GameDesign.Sample.Profile.enemies.Exists(enemy => enemy is { elite: true, level: >= 5 } && group.Contains(enemy.type!));

    private List<Battle> Show(Loadout loadout, StageContent stage, string variant, List<List<string>> groups)
    {
        var all = Fight(loadout, stage, groups).ToList();
        foreach (var battles in all.GroupBy(battle => battle.Group))
        {
            float Average(Func<Battle, float> measure) => battles.Average(measure);
            string names = string.Join(' ', battles.Key.Select(type => type["enemy_".Length..]));
            Console.WriteLine($"{stage.Id,5} {loadout.Level,5}  {names,-36}{variant,-10} {Average(battle => battle.Seconds),7:0}"
                + $"  {Average(battle => battle.HealthLost),11:P0} {Average(battle => battle.HealthLost < 1 ? 1 : 0),5:P0}"
                + $" {Average(battle => battle.Injured ? 1 : 0),8:P0}");
        }

        return all;
    }

    /// <summary>One battle after the other, with a new start after each defeat.</summary>
    private IEnumerable<Battle> Fight(Loadout loadout, StageContent stage, List<List<string>> groups)
    {
        Rig? rig = null;
        foreach (var group in groups)
        {
            for (int round = 0; round < _rounds; round++)
            {
                rig ??= loadout.Starts(new Rig(new RigSettings { Seed = round + 1 }).KeepsThePeace()).EntersStage(Arena);
                var battle = Fight(rig, stage, group, new Random(round));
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

    private static Battle Fight(Rig rig, StageContent stage, List<string> group, Random random)
    {
        Recover(rig);
        foreach (var enemy in Ambush.Spring(rig.Container, [.. group]))
            enemy.Group.CombatPattern = stage.GroupPattern;
        rig.Settle().EntersBattle();
        float seconds = new SensiblePlayer(rig, random).Fights();
        var player = rig.Combat().PlayerParticipant!;
        return new Battle(
            group,
            seconds,
            1 - (float)player.Health / player.Model.AttributeCurrent.MaxHitpoints,
            rig.Models.Get<CharacterModel>().StageBuffs.Values.Any(buff => buff.BuffDef.IsDebuff()));
    }

    private static void Recover(Rig rig)
    {
        var (player, buffs) = (rig.Models.Get<CharacterModel>(), rig.Get<BuffService>());
        foreach (var injury in buffs.GetBuffs(player).Where(buff => buff.BuffDef.IsDebuff()).ToList())
            buffs.RemoveBuffAndPublish(player, injury);
        player.Health = player.AttributeCurrent.MaxHitpoints;
        if (player.EquippedPet is { } pet)
            (pet.Alive, pet.Health) = (true, int.MaxValue);
        rig.Settle();
    }

    private sealed record Battle(List<string> Group, float Seconds, float HealthLost, bool Injured);
}
