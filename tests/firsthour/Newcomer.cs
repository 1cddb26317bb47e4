using ORV.SceneStates;
using ORV.Server;

namespace ORV.Tests.FirstHour;

/// <summary>A new account with all lessons on, and the way that it takes where no script points.</summary>
internal static class Newcomer
{
    public const int Wreck = 2, Camp = 1, Lookout = 30, Stray = 163;

    public static readonly int[] WayToTheStray = [Wreck, Camp, Lookout, 3, 4, Stray];

    /// <summary>One, unless the environment's FIRST_HOUR_SEEDS asks for a long run.</summary>
    public static TheoryData<int> Seeds =>
        [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("FIRST_HOUR_SEEDS"), out int count) ? count : 1)];

    public static Rig Create(int? seed = null, Dictionary<string, string>? assets = null)
    {
        var settings = new RigSettings { Account = SampleAccount.Fresh, Lessons = true, Assets = assets };
        return new Rig(settings with { Seed = seed ?? settings.Seed });
    }

    /// <summary>A stage's file without the lines that hold a word.</summary>
    public static Dictionary<string, string> SceneWithout(string scene, string word)
    {
        string path = $"scenes/stages/{scene}.xml";
        var lines = File.ReadLines(Path.Combine(WorldSettings.FindAssetRoot(), path));
        return new() { [path] = string.Join('\n', lines.Where(line => !line.Contains(word))) };
    }

    /// <summary>Has the server book the stages before that one, past the screens. Call it before the start.</summary>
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

        rig.Kill().Line.Forget();
        return rig;

        void Books(NetworkRequest request) => Assert.True(rig.Send(request));
    }

    public static int Progress(this Rig rig) => rig.Models.Get<CharacterModel>().StoryProgress;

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
            rig.StepsTowards(
                GameObject.Find("Pen").Exists() ? "EnemyPOIPlacer"
                : GameObject.Find("InvisWall06").Exists() ? OpeningVerbs.LoreStone
                : InAStage.Exit);
    }

    private static void SetsOutFor(this Rig rig, int stageId)
    {
        rig.Step(60);
        if (!rig.IsOnTheMap() || rig.Shows(ScreenType.CharacterDialog) || rig.Shows(ScreenType.TutorialClickHint) || rig.Copes())
            return;

        rig.Player.PicksStage(stageId);
        rig.Settle().Step(30);
        if (!rig.Shows(ScreenType.CharacterDialog) && rig.Player.Look(OnTheMap.StartStage) is { } start)
            rig.Clicks(start.Centre);
        rig.Step(240);
    }

    private static void StepsTowards(this Rig rig, string goal)
    {
        if (new UIAutomation.Engine3d.ext.StageGuide(rig.Container).FindWayTo(goal).Split(' ') is [_, var x, var y])
            rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
    }
}
