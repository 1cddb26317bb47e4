using System.Text.Json.Nodes;
using ORV.Models;
using ORV.Networking;
using ORV.Proto;
using ORV.Server;
using ORV.Tests;

namespace Bench;

/// <summary>
/// Walks into each hazard of the generated stages at the level expected there, and dawdles; then has each stage farmed.
/// </summary>
internal sealed class HazardBalance : IBenchmark
{
    private const int Rounds = 6;
    private const int DawdlingSeconds = 4;
    private const float MostLost = 0.3f;
    private const string Farming = "(farming it)";

    public string Name => "hazards";

    public bool Run()
    {
        float worst = 0;
        Console.WriteLine("stage level  hazard                 health lost  most");
        foreach (var (id, level) in LevelCheck.Way)
        {
            var stage = GameDesign.Sample.StageContents[id];
            if (GameDesign.Sample.Stages[id].type != StageDefinition.Type.GENERATED)
                continue;

            var losses = stage.Hazards.Keys.ToDictionary(hazard => hazard, _ => new List<float>());
            for (int round = 0; round < Rounds; round++)
                Visit(stage, new Loadout(level), round + 1, losses);
            worst = losses.Values.Select(shares => shares.Max()).Append(worst).Max();
            losses.Add(Farming, Farm(stage, new Loadout(level)));
            foreach (var (hazard, shares) in losses)
                Console.WriteLine($"{id,5} {level,5}  {hazard,-22} {shares.Average(),11:P0} {shares.Max(),5:P0}");
        }

        return worst <= MostLost;
    }

    private static void Visit(StageContent stage, Loadout loadout, int seed, Dictionary<string, List<float>> losses)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        rig.Line.Edit("/map/stage", answer => answer.message_stage?.enemies.Clear(), times: int.MaxValue);
        loadout.Starts(rig, account => MastersAll(account, stage.Id)).EntersStage(stage.Id);
        var player = rig.Models.Get<CharacterModel>();
        foreach (var (hazard, shares) in losses)
        {
            int health = player.Health = player.AttributeCurrent.MaxHitpoints;
            rig.Player.WalksTo(hazard);
            rig.Rest(TimeSpan.FromSeconds(DawdlingSeconds), frameSeconds: 1 / 30f);
            shares.Add(1 - (float)player.Health / health);
        }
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
}
