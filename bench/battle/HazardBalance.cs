using System.Text.Json.Nodes;
using ORV.Models;
using ORV.Proto;
using ORV.Server;
using ORV.Tests;

namespace Bench;

/// <summary>Walks into each hazard of the generated stages at the level expected there, and dawdles.</summary>
internal sealed class HazardBalance : IBenchmark
{
    private const int Rounds = 6;
    private const int DawdlingSeconds = 4;
    private const float MostLost = 0.3f;

    public string Name => "hazards";

    public bool Run()
    {
        float worst = 0;
        Console.WriteLine("stage level  hazard                 health lost  most");
        foreach (var (id, level) in LevelCheck.Way)
        {
            var stage = GameDesign.Sample.StageContents[id];
            if (stage.Hazards.Count == 0 || GameDesign.Sample.Stages[id].type != StageDefinition.Type.GENERATED)
                continue;

            var losses = stage.Hazards.Keys.ToDictionary(hazard => hazard, _ => new List<float>());
            for (int round = 0; round < Rounds; round++)
                Visit(stage, new Loadout(level), round + 1, losses);
            foreach (var (hazard, shares) in losses)
                Console.WriteLine($"{id,5} {level,5}  {hazard,-22} {shares.Average(),11:P0} {shares.Max(),5:P0}");
            worst = Math.Max(worst, losses.Values.Max(shares => shares.Max()));
        }

        return worst <= MostLost;
    }

    private static void Visit(StageContent stage, Loadout loadout, int seed, Dictionary<string, List<float>> losses)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        rig.Line.Edit("/map/stage", answer => answer.message_stage?.enemies.Clear(), times: int.MaxValue);
        loadout.Starts(rig, account =>
        {
            account["story_progress"] = GameDesign.Sample.StageContents.Values.Max(content => content.StoryProgress);
            account["journey"] = new JsonObject
            {
                ["position"] = stage.Id,
                ["visitedStages"] = new JsonArray([.. GameDesign.Sample.Stages.Keys.Select(id =>
                    new JsonObject { ["definition"] = id, ["stars"] = 3, ["playthroughs"] = 1 })]),
            };
        });
        rig.EntersStage(stage.Id);
        var player = rig.Models.Get<CharacterModel>();
        foreach (var (hazard, shares) in losses)
        {
            int health = player.Health = player.AttributeCurrent.MaxHitpoints;
            rig.Player.WalksTo(hazard);
            rig.Rest(TimeSpan.FromSeconds(DawdlingSeconds), frameSeconds: 1 / 30f);
            shares.Add(1 - (float)player.Health / health);
        }
    }
}
