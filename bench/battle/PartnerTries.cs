using System.Text.Json.Nodes;
using ORV.Combat;
using ORV.Models;
using ORV.Rules;
using ORV.Samples;
using ORV.Server;
using ORV.Services;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Takes the friend who is least ahead through a gate's three courts, without a pet that would draw blows. The player eats
/// between the battles; for her partner there is nothing, and yet she is to see the champion strike.
/// </summary>
internal static class PartnerTries
{
    private const string Friend = "9003";
    private const int Tries = 10;
    private const float LeastSuccess = 0.8f;
    private const float BlowsToStand = 1.5f;

    public static IEnumerable<string> FindFaults(Loadout loadout, StageContent gate)
    {
        List<float> blows = [.. Enumerable.Range(1, Tries).Select(seed => CountBlowsToStand(loadout, gate, seed))];
        float reached = blows.Average(count => count > 0 ? 1f : 0);
        Console.WriteLine($"{gate.Id,5} {loadout.Level,5}  the partner reaches the champion in {reached:P0} of the tries,"
            + $" and could stand {blows.Average():0.0} of his heavy blows");
        if (reached < LeastSuccess || blows.Average() < BlowsToStand)
            yield return $"In stage {gate.Id}, the partner hardly sees the champion.";
    }

    /// <summary>For how many of the champion's heaviest blows her health lasts when he begins; none if she has fallen.</summary>
    private static float CountBlowsToStand(Loadout loadout, StageContent gate, int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed }).KeepsThePeace();
        loadout.StandsBefore(gate.Id, rig, account => account["friends"] = new JsonObject { [Friend] = 0 })
            .EntersChallenge(gate.Id);
        foreach (var court in gate.EnemyGroups.SkipLast(1))
        {
            Loadout.Recovers(rig);
            foreach (var enemy in Ambush.Spring(rig.Container, [.. court]))
                enemy.Group.CombatPattern = gate.GroupPattern;
            rig.Settle().EntersBattle();
            new SensiblePlayer(rig, new Random(seed)).Fights();
            if (!rig.Combat().Victory)
                return 0;
            rig.LeavesVictory();
        }

        var partner = rig.Models.Get<StageModel>().CoopPartnerModel!;
        var champion = rig.Get<BalancingService>().GetEnemyDefinition(gate.EnemyGroups[^1].Single());
        int blow = CombatRules.GetDamage(champion.Attack, partner.AttributeCurrent.Defense, spread: 1);
        return partner.Health / (blow * champion.CombatActions.Where(HeavyBlow.IsHeavy).Max(SensiblePlayer.GetPlainFactor));
    }
}
