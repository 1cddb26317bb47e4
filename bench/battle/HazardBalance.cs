using System.Text.Json.Nodes;
using ORV.Messaging;
using ORV.Models;
using ORV.Networking;
using ORV.Proto;
using ORV.Server;
using ORV.StageGenerator;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Walks into each hazard of the generated stages at the level expected there, and dawdles; then has each stage farmed.
/// </summary>
/// <remarks><c>BALANCE_STAGES</c> names the stages.</remarks>
internal sealed class HazardBalance : IBenchmark
{
    private const int Rounds = 6;

    /// <summary>As long as the slowest hazard needs from one strike to the next.</summary>
    private const int DawdlingSeconds = 7;

    /// <summary>What the way in takes off that, and what a strike may be late.</summary>
    private const int GraceSeconds = 2;

    /// <summary>Metres from a hazard's middle to its mouth, where all of them reach her.</summary>
    private const float Mouth = 0.5f;

    private const float MostLost = 0.3f;

    /// <summary>By a strike that leaves no injury.</summary>
    private const float LeastLost = 0.04f;

    public string Name => "hazards";

    /// <summary>
    /// Each hazard strikes whoever stays in it, and is felt when she does not resist it; none takes a third of her health.
    /// Whoever has a stage played in full health survives it.
    /// </summary>
    public bool Run()
    {
        List<string> faults = [];
        Console.WriteLine("stage level  hazard                 struck  health lost  most");
        foreach (var (id, level) in LevelCheck.Way.Where(stop => Setting.Picks(stop.Stage)))
        {
            var stage = GameDesign.Sample.StageContents[id];
            if (GameDesign.Sample.Stages[id].type != StageDefinition.Type.GENERATED)
                continue;

            var visits =
                from hazard in stage.Hazards.Keys
                from seed in Enumerable.Range(1, Rounds)
                select Visit(hazard, stage, new Loadout(level), seed);
            foreach (var strikes in visits.GroupBy(strike => strike.Hazard))
            {
                Console.WriteLine($"{id,5} {level,5}  {strikes.Key,-22} {strikes.Average(strike => strike.IsStruck ? 1 : 0),6:P0}"
                    + $" {strikes.Average(strike => strike.Lost),12:P0} {strikes.Max(strike => strike.Lost),5:P0}");
                faults.AddRange(FindFaults([.. strikes]).Select(fault => $"In stage {id}, {strikes.Key} {fault}."));
            }

            var losses = Farm(stage, new Loadout(level));
            Console.WriteLine($"{id,5} {level,5}  {"(farming it)",-22} {"",6} {losses.Average(),12:P0} {losses.Max(),5:P0}");
            if (losses.Max() >= 1)
                faults.Add($"Whoever has stage {id} played may die there in full health.");
        }

        faults.ForEach(Console.WriteLine);
        return faults.Count == 0;
    }

    private static IEnumerable<string> FindFaults(List<Strike> strikes)
    {
        if (!strikes.TrueForAll(strike => strike.IsStruck))
            yield return "spares some who stay in it";
        if (strikes.Exists(strike => strike.Lost > MostLost))
            yield return "takes too much";
        if (strikes.Exists(strike => strike is { Lost: > 0 and < LeastLost, IsInjured: false }))
            yield return "is hardly felt";
    }

    /// <summary>In a fresh stage, for on the way to another hazard she may run past a bomb, which goes off only once.</summary>
    private static Strike Visit(string hazard, StageContent stage, Loadout loadout, int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        rig.Line.Edit("/map/stage", answer => answer.message_stage?.enemies.Clear(), times: int.MaxValue);
        loadout.Starts(rig, account => MastersAll(account, stage.Id)).EntersStage(stage.Id);
        return StaysIn(hazard, rig);
    }

    private static Strike StaysIn(string hazard, Rig rig)
    {
        Loadout.Recovers(rig);
        var player = rig.Models.Get<CharacterModel>();
        var strikes = rig.Record<EndModifierBlimpSessionAndShowEvent>();
        int health = player.Health;

        rig.Player.WalksTo(hazard);
        var place = rig.World.Scenes.FindComponents<PointOfInterest>()
            .Where(thing => thing.GetHazardModel()?.Definition.Type == hazard)
            .MinBy(thing => Vector3.Distance(thing.Transform.Position, rig.Castaway().Transform.Position))!.Transform;

        // On one side of it, something may stand in her way, or take the click.
        Array.Exists([-place.Forward, place.Forward, place.Right, -place.Right], EntersFrom);
        for (int more = 0; more < GraceSeconds && strikes.Count == 0; more++)
            Dawdles(seconds: 1);

        bool isInjured = player.StageBuffs.Values.Any(buff => buff.BuffDef.IsDebuff());
        return new Strike(hazard, strikes.Count > 0 || isInjured, isInjured, 1 - (float)player.Health / health);

        bool EntersFrom(Vector3 side)
        {
            // From before it, for a click right beside her would not move her.
            StepsTo(place.Position + (Mouth + 1.5f) * side, seconds: 1);
            StepsTo(place.Position + Mouth * side, DawdlingSeconds);
            return strikes.Count > 0 || Vector3.Distance(rig.Castaway().Transform.Position, place.Position) < 2 * Mouth;
        }

        void StepsTo(Vector3 spot, int seconds)
        {
            rig.World.Input.Tap(rig.World.Rendering.MainCamera!.WorldToScreenPoint(spot).XY);
            Dawdles(seconds);
        }

        void Dawdles(int seconds) => rig.Rest(TimeSpan.FromSeconds(seconds), frameSeconds: 1 / 30f);
    }

    /// <summary>What it costs to have the stage played, each time in full health; all of it is a death.</summary>
    private static List<float> Farm(StageContent stage, Loadout loadout)
    {
        List<float> losses = [];
        using var rig = new Rig(new RigSettings());
        loadout.Starts(rig, account => MastersAll(account, stage.Id));
        int health = rig.Models.Get<CharacterModel>().AttributeCurrent.MaxHitpoints;
        rig.Line.Edit("/map/farm", answer => losses.Add(GetLoss(answer.message_farming_complete!.events, health)), Rounds);
        for (int round = 0; round < Rounds; round++)
        {
            rig.Cheat("water_add", ("amount", 50));
            rig.Send(RequestMapping.mapStage(new() { id = stage.Id }));
            rig.Send(RequestMapping.mapFarm(new() { id = stage.Id, health = health }));
            rig.Send(RequestMapping.mapComplete(new() { id = stage.Id }));
        }
        return losses;
    }

    private static float GetLoss(List<FarmingEvent> events, int health) =>
        events.Exists(step => step.trigger is FarmingEvent.Trigger.DIED or FarmingEvent.Trigger.STARVED)
            ? 1
            : -(float)events.Where(step => step.trigger is FarmingEvent.Trigger.ENEMY_GROUP or FarmingEvent.Trigger.HAZARD_DAMAGE)
                .Sum(step => step.value) / health;

    private static void MastersAll(JsonObject account, int position)
    {
        account["story_progress"] = GameDesign.Sample.StageContents.Values.Max(content => content.StoryProgress);
        account["journey"] = new JsonObject
        {
            ["position"] = position,
            ["visitedStages"] = new JsonArray([.. GameDesign.Sample.Stages.Keys.Select(id =>
                new JsonObject { ["definition"] = id, ["stars"] = 3, ["playthroughs"] = 1 })]),
        };
    }

    /// <param name="IsStruck">Also if she has resisted.</param>
    private sealed record Strike(string Hazard, bool IsStruck, bool IsInjured, float Lost);
}
