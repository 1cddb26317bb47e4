using ORV.Objectives;
using ORV.Objectives.Events;
using ORV.Objectives.Handlers;
using ORV.SceneStates;

namespace ORV.Flow;

/// <summary>The name of the scene in which the player is.</summary>
public static class Flow_GetContainerScene
{
    public static string In() => FlowService.Get().StateMachine.CurrentState is LevelState level
        ? level.GetActiveStageSceneName()
        : World.Current.Scenes.Active.Name;
}

/// <summary>
/// Ends the running lesson as done. Its graph lives until the scene has gone; pointer and map stay beyond that.
/// </summary>
public static class Flow_ExitTriggerTutorial
{
    public static void In(FlowGraph graph)
    {
        graph.Holds.Forget(FlowHolds.Hold.Clicks);
        graph.Holds.Forget(FlowHolds.Hold.MapCamera);

        // A lesson that another has pushed aside must not end that other one.
        if (graph.Owner.Scene is { IsLoaded: true })
            graph.Game.TutorialService.StopTriggerTutorial();
    }
}

/// <summary>Finishes the stage, as its exit does.</summary>
public static class Flow_ExitStage
{
    public static void In() => FlowService.Get().StageService.ExitStage();
}

/// <summary>Tells the server how far the player has come.</summary>
public static class Flow_StepTracking
{
    public static void In(string stepName) =>
        FlowService.Get().MessageBroker.Pub(RequestMapping.trackingTutorialStep(new Proto.EntityIdentifier { type = stepName }));
}

/// <summary>Gives the stage one more objective, which a script completes.</summary>
public static class Flow_StartObjective
{
    public static void In([Names(NameKind.Objective)] string key)
    {
        var game = FlowService.Get();
        var objectives = game.ObjectiveService.GetAllObjectives();
        var objective = new StageObjective
        {
            Type = StageObjective.ObjectiveType.ManualObjective,
            Count = 1,
            Handler = new ManualObjectiveHandler(game.MessageBroker, game.ModelCache),
            Index = objectives.Count,
            Enabled = true,
            Status = StageObjective.ObjectiveStatus.Available,
            TargetDefinitionType = key,
        };
        objectives.Add(objective);
        game.ObjectiveService.InitializeAdditionalObjective(objective);
        objective.Handler.Start();
    }
}

/// <summary>Completes the stage's first objective with that key.</summary>
public static class Flow_CompleteObjective
{
    public static void In([Names(NameKind.Objective)] string key)
    {
        var game = FlowService.Get();
        var objectives = game.ObjectiveService.GetAllObjectives();
        if (objectives.Find(objective => objective.TargetDefinitionType == key) is { Index: >= 0 } met)
            game.MessageBroker.Pub(new ManualObjectiveCompleteEvent(met.Index));
        else
            LoggingService.LogError($"Cannot find manual objective with key {key}");
    }
}

/// <summary>Whether the story has come at least so far.</summary>
public static class Flow_CheckStoryProgress
{
    public static bool In(int progressRequired) =>
        FlowService.Get().ModelCache.Get<CharacterModel>().StoryProgress >= progressRequired;
}
