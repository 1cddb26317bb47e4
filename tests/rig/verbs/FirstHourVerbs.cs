using System.Text.Json.Nodes;
using ORV.SceneStates;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests;

/// <summary>The stages of the first hour, and the way through them where no script points.</summary>
public static class FirstHourVerbs
{
    public const int Wreck = 2, Camp = 1, Lookout = 30, Stray = 163;

    public static readonly int[] WayToTheStray = [Wreck, Camp, Lookout, 3, 4, Stray];

    /// <summary>The goal that the first hour's stages want reached first; none once it is.</summary>
    public static string? WhatKeepsTheExitShut =>
        GameObject.Find("Pen").Exists() ? "EnemyPOIPlacer"
        : GameObject.Find("InvisWall06").Exists() ? OpeningVerbs.LoreStone
        : null;

    /// <summary>
    /// Has the server book the stages before that one, past the screens, and arms the player with what lies on the first beach.
    /// Call it before the start.
    /// </summary>
    public static Rig SkipsTo(this Rig rig, int stageId)
    {
        rig.LogIn();
        foreach (int id in WayToTheStray.TakeWhile(id => id != stageId))
        {
            var now = new Proto.Time { timestamp = rig.Now.ToUnixTimeSeconds() };
            Books(RequestMapping.mapStage(new() { id = id }));
            Books(RequestMapping.mapStart(new() { id = id, now = now }));
            if (id == Wreck)
            {
                Books(RequestMapping.encounterDiscoverKnowledge());
                Books(RequestMapping.characterLearn(new() { type = "skill_t1_fishing" }));
            }

            Books(RequestMapping.mapComplete(new() { id = id, now = now }));
        }

        return rig.Kill().ChangesAccount(account => account["equipment"] = new JsonArray(
            new JsonObject { ["id"] = 1000, ["definition"] = "item_HANDS_Club", ["count"] = 1, ["durability"] = 30 }));

        void Books(NetworkRequest request) => Assert.True(rig.Send(request));
    }

    public static bool IsOnTheMap(this Rig rig) =>
        rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };

    public static bool IsIn(this Rig rig, int stageId) => rig.Get<StageService>().GetCurrentStage()?.Id == stageId;

    public static bool HasFinished(this Rig rig, int stageId) => rig.Models.Get<JourneyModel>().IsStageVisited(stageId);

    /// <summary>Follows the scripts, and heads for the stage and through it where they are silent.</summary>
    public static List<string> PlaysTowards(this Rig rig, int stageId, Func<bool> until) => rig.Player.Obeys(until, () =>
    {
        if (!rig.Copes())
            rig.HeadsFor(stageId);
    });

    /// <summary>One move: on the map into the stage, and in a stage towards its exit.</summary>
    public static void HeadsFor(this Rig rig, int stageId)
    {
        if (rig.Shows(ScreenType.LoadingTransition) && !rig.IsOnTheMap())
            return;

        if (rig.IsOnTheMap())
            rig.SetsOutFor(stageId);
        else if (!rig.Shows(ScreenType.TutorialClickHint))
            rig.StepsTowards(WhatKeepsTheExitShut ?? InAStage.Exit);
    }

    /// <summary>One click on the ground on the way there, or on its button.</summary>
    /// <returns>Whether there is a way.</returns>
    public static bool StepsTowards(this Rig rig, string goal)
    {
        if (new StageGuide(rig.Container).FindWayTo(goal).Split(' ') is not [_, var x, var y])
            return false;

        rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
        return true;
    }

    private static void SetsOutFor(this Rig rig, int stageId)
    {
        rig.Step(60);
        if (!rig.IsOnTheMap() || rig.Shows(ScreenType.CharacterDialog) || rig.Shows(ScreenType.TutorialClickHint) || rig.Copes())
            return;

        // She may be on her way already.
        if (rig.World.Scenes.FindComponents<IslandMapView>().Exists(map => map.CinematicMode))
            return;

        rig.Player.PicksStage(stageId);
        rig.Settle().Step(30);
        if (!rig.Shows(ScreenType.CharacterDialog) && rig.Player.Look(OnTheMap.StartStage) is { } start)
            rig.Clicks(start.Centre);
        rig.Step(240);
    }
}
