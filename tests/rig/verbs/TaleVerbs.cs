using System.Text.Json.Nodes;
using ORV.Objectives;
using ORV.Objectives.Events;
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>Playing one stage of the story without all that comes before it.</summary>
public static class TaleVerbs
{
    private const int Level = 30;
    private const int Experience = 108780;

    private static readonly Element TeaserDone = Widget("Teaser", "close_btn");

    private static readonly string[] BestGear =
    [
        "item_HANDS_ObsidianBlade", "item_HEAD_ChitinHelm", "item_TORSO_EmberMail", "item_LEGS_EmberGreaves",
        "item_FEET_EmberBoots",
    ];

    /// <summary>Starts the game with the veteran one path from a stage that is new to her, and armed for anything.</summary>
    /// <param name="edit">Changes her saved state further.</param>
    public static Rig StandsBefore(this Rig rig, int stageId, Action<JsonNode>? edit = null)
    {
        var stages = rig.LogIn().Models.Get<IslandModel>().AllStages;
        var links = rig.Get<ResourceLinkingService>();
        var progress = stages.ToDictionary(
            stage => stage.StageId, stage => links.GetStageResourceLink(stage.StageId)!.StoryStageProgress);
        int goal = progress[stageId] > 0 ? progress[stageId] : int.MaxValue;
        var behind = progress.Where(stage => stage.Key != stageId && stage.Value < goal).ToList();
        int neighbour = stages.Single(stage => stage.StageId == stageId).ConnectedNodes.First(id => progress[id] < goal);

        return rig.Kill().ChangesAccount(state =>
        {
            state["story_progress"] = behind.Max(stage => stage.Value);
            state["journey"]!["position"] = neighbour;
            state["journey"]!["visitedStages"] = new JsonArray(
                [.. behind.Select(stage => new JsonObject { ["definition"] = stage.Key, ["stars"] = 3, ["playthroughs"] = 1 })]);
            Arm(state);
            edit?.Invoke(state);
        }).Start();
    }

    /// <summary>The keys of the scripted objectives in the order of their starts, each with a star once it is met.</summary>
    public static List<string> Objectives(this Rig rig) =>
    [
        .. rig.Get<ObjectiveService>().GetAllObjectives().Select(objective =>
            objective.TargetDefinitionType + (objective.Status == StageObjective.ObjectiveStatus.Successful ? "*" : "")),
    ];

    /// <summary>From now on: the number of each objective that the player is told of, and with a star once it is met.</summary>
    public static List<string> HearsOfObjectives(this Rig rig)
    {
        List<string> news = [];
        rig.Broker.Sub<ObjectiveStartedEvent>(started => news.Add($"{started.ObjectiveIndex + 1}"));
        rig.Broker.Sub<ObjectiveCompleteEvent>(done => news.Add($"{done.ObjectiveIndex + 1}*"));
        return news;
    }

    /// <summary>From the result to the map, where the teaser of that progress must show and the stars must count.</summary>
    public static void EndsChapter(this Rig rig, int progress, int stars = 3)
    {
        rig.Taps(InAStage.BackToMap);
        string line = rig.Get<LocalizationService>().GetTranslation($"Teaser.Story{progress}");
        rig.Sees(Widget("Teaser").Saying(line.Split('\'', '"')[0]));
        rig.Taps(TeaserDone);
        Assert.Equal(progress + stars, rig.Models.Get<CharacterModel>().StoryProgress);
    }

    private static void Arm(JsonNode state)
    {
        (state["level"], state["experience"], state["water"]) = (Level, Experience, 200);
        state["currencies"]!.AsArray().Single(currency => (string?)currency!["type"] == "coop_coins")!["amount"] = 200;
        foreach (var (item, type) in state["equipment"]!.AsArray().Zip(BestGear))
            (item!["definition"], item["level"], item["durability"], item["prefix"]) = (type, Level, 40, "quality_masterful");
    }
}
