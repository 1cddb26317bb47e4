/*
 * Plays whole stages with a player who also clicks at random and gets into battles, then checks
 * that the stage was completed. Each walk is a stage id, goals separated by spaces, and a seed
 * that feeds both the rig and the dice. Strays takes the goals in order and repeats StepsTowards
 * for each, with random clicks and ambushes in between, until its button is in reach; then the
 * thing is used. The exit is appended as the last goal.
 */
using ORV.SceneStates;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests.Tales;

/// <summary>However the player strays and is attacked on the way, the exit stays within reach and no star is lost.</summary>
public sealed class StrayingTests
{
    /// <summary>It has no battles, and its stars are for what this player leaves lying.</summary>
    private const int RedLever = 37;

    public static IEnumerable<object[]> Walks
    {
        get
        {
            // Without a readable number in the variable each stage is walked once; with 3, the six
            // stages give 18 cases.
            int seeds = int.TryParse(Environment.GetEnvironmentVariable("CONTRARY_SEEDS"), out int count) ? count : 1;
            (int Id, string Goals)[] stages =
            [
                (7, "Hound Plunger"), (14, "Tracks Arch GeneratorSwitch"), (36, "Radio BackDoor"), (20, "SilentDoor Keyboard"),
                (26, "Rotor GeneratorSwitch WayIn SecurityButton AirlockButton"), (RedLever, ""),
            ];
            return from stage in stages
                   from seed in Enumerable.Range(1, seeds)
                   select new object[] { stage.Id, stage.Goals, seed };
        }
    }

    /// <summary>The remembered night hides the map's button until its end.</summary>
    public static IEnumerable<object[]> WalksWithAWayBack => Walks.Where(walk => walk[0] is not RedLever);

    [Theory]
    [MemberData(nameof(Walks))]
    public void AStrayingPlayerStillGetsThrough(int stageId, string goals, int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        Strays(rig, Wanderer.In(rig, stageId), $"{goals} {InAStage.Exit}", new Random(seed));

        AssertAllStars(rig, stageId);
    }

    [Theory]
    [MemberData(nameof(WalksWithAWayBack))]
    public void GivingUpHalfWayLeavesNothingShutForTheNextVisit(int stageId, string goals, int seed)
    {
        using var rig = new Rig(new RigSettings { Seed = seed });
        var (she, dice) = (Wanderer.In(rig, stageId), new Random(seed));
        // Only the first goal is pursued before giving up, for instance Tracks out of "Tracks Arch
        // GeneratorSwitch". The same dice serve the second visit, so its detours differ from those
        // of the first.
        Strays(rig, she, goals.Split(' ')[0], dice);
        she.Waits(20);
        rig.PlayUntil(() => !rig.Copes() && she.HasControls);
        rig.Player.GivesUpStage();

        rig.PlayUntil(() => !rig.Copes());
        rig.EntersStage(stageId);
        Strays(rig, she, $"{goals} {InAStage.Exit}", dice);

        AssertAllStars(rig, stageId);
    }

    private static void Strays(Rig rig, Wanderer she, string goals, Random dice)
    {
        bool hasBattles = rig.Models.Get<StageModel>().Id != RedLever;
        // Empty entries must go: a stage without goals arrives as a space and the exit, which
        // would otherwise split into an empty goal first.
        foreach (string goal in goals.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            for (int steps = 0; !StepsTowards(rig, she, goal); steps++)
            {
                Assert.True(steps < 2000, $"No way to {goal} from {rig.Castaway().Transform.Position}.");
                if (dice.Next(4) == 0)
                    ClicksTheGroundAnywhere(rig, dice);
                // The die is rolled before the other conditions are asked, so the sequence of
                // random numbers does not depend on whether a battle is possible.
                if (dice.Next(60) == 0 && hasBattles && IsFree(rig))
                    rig.IsAmbushedBy("enemy_crab").WinsBattle();
            }

            // The last round may have begun a battle or a scene, which has to be over before she
            // can use anything.
            rig.PlayUntil(() => !rig.Copes() && she.HasControls);

            // A click on the thing itself uses it as well, once she is there.
            if (new StageGuide(rig.Container).FindWayTo(goal) != StageGuide.Gone)
                she.Uses(goal);
        }
    }

    private static void AssertAllStars(Rig rig, int stageId)
    {
        rig.Sees(InAStage.BackToMap);
        var result = rig.Line.Requests.Last(request => request.Path == "/map/complete").Read<Proto.StageComplete>();
        if (stageId != RedLever)
            Assert.Equal(3, result.objectives_completed);
    }

    private static bool IsFree(Rig rig) => rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false }
        && !rig.Get<UiService>().IsAnyScreenOrPopupOpen();

    /// <returns>Whether the goal's button is in reach.</returns>
    private static bool StepsTowards(Rig rig, Wanderer she, string goal)
    {
        // A round that went into something else, such as a battle, brings no step, but still
        // counts towards the limit.
        if (rig.Copes())
            return false;

        // The advice is one word, or a word with the screen position to click. The answer combines
        // the advice from before the step with the controls as they are after it.
        string[] advice = new StageGuide(rig.Container).FindWayTo(goal).Split(' ');
        if (advice is [StageGuide.OnTheWay or StageGuide.AtThing, var x, var y])
            rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
        rig.Step(20);
        return advice[0] == StageGuide.AtButton && she.HasControls;
    }

    private static void ClicksTheGroundAnywhere(Rig rig, Random dice)
    {
        var pixel = new Vector2(dice.NextSingle(), dice.NextSingle()) * rig.World.ScreenSize;
        // Clicks only where the topmost widget belongs to the player controls, so that chance
        // presses no other button of the screen.
        if (rig.World.Widgets.HitTest(pixel).OrNull()?.GetComponentInParent<UiViewPlayerControls>() is not null)
            rig.Clicks(pixel);
        rig.Step(dice.Next(50));
    }
}
