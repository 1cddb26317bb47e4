/*
 * Checks the animator's state machine with one fighter, whose graph is read from XML. States
 * report entering and leaving through Teller, which passes the words and the frame number to the
 * probe on the same object. The constructor uses up frame 1, so whatever a test sets first takes
 * effect in frame 2. With frames of 0.02 seconds, the expected frame numbers follow from the
 * durations in the graph.
 */
namespace SceneEngine.Tests;

public sealed class AnimatorTests : EngineTest
{
    /// <summary>
    /// Attack has no Length and lasts until its last key, 0.1 seconds. Event times are shares of a
    /// round, so its hit at 0.4 comes after 0.04 seconds.
    /// </summary>
    private const string Fighter = """
        <object>
          <Probe/>
          <Animator>
            <Graph Triggers="Attack, Back, Idle" Floats="Speed">
              <States>
                <State Name="Idle" Loop="true" Length="1">
                  <Behaviours><Teller/></Behaviours>
                  <Transitions><Transition To="Walk" When="Speed above 0.5"/></Transitions>
                </State>
                <State Name="Back" Loop="true" Length="1"><Behaviours><Teller/></Behaviours></State>
                <State Name="Attack">
                  <Behaviours><Teller/></Behaviours>
                  <Tracks><Track Field="Transform.LocalPosition.Z" Keys="0 0, 0.1 5"/></Tracks>
                  <Events><Event At="0.4" Call="Note" Argument="hit"/></Events>
                  <Transitions><Transition To="Idle"/></Transitions>
                </State>
                <State Name="Walk" Loop="true" BlendBy="Speed">
                  <Blend><Point At="1" Clip="walk"/><Point At="3" Clip="run"/></Blend>
                  <Events><Event At="0" Call="Note" Argument="step"/></Events>
                </State>
              </States>
              <FromAnyState>
                <Transition To="Idle" When="Idle" Duration="0.04"/>
                <Transition To="Back" When="Back" Duration="0.04"/>
                <Transition To="Attack" When="Attack"/>
              </FromAnyState>
            </Graph>
          </Animator>
        </object>
        """;

    private readonly Animator _animator;
    private readonly Probe _probe;

    public AnimatorTests()
    {
        Ship(("Fighter.xml", Fighter));
        _animator = World.Resources.Require<Animator>("Fighter").Instantiate();
        _probe = _animator.RequireComponent<Probe>();
        // A disabled probe gets no updates that would fill the diary, but direct calls to Note
        // still work. The shared diary is handed over only after the first frame, so nothing from
        // the start is in it.
        _probe.IsEnabled = false;
        Step();
        _probe.Diary = Diary;
        _animator.Name = "it";
    }

    /// <summary>
    /// A fade of 0.04 takes two frames: it starts in frame 2 and is reported when it ends in frame
    /// 4. Frame 5 is the steady update, and the second fade runs from 6 to 8.
    /// </summary>
    [Fact]
    public void TriggersOfOneFrameAreTakenInOrderEachWithASteadyUpdateBetween()
    {
        _animator.SetTrigger("Back");
        _animator.SetTrigger("Idle");
        Step(12);
        AssertDiary("it left Idle in 4, it entered Back in 4, it left Back in 8, it entered Idle in 8");
    }

    [Fact]
    public void AStatePlaysItsTracksAndEventsAndReturnsByItself()
    {
        _animator.SetTrigger("Attack");
        Step(3);
        // Attack began in frame 2, so by frame 4 it has played 0.04 of 0.1 seconds, and two fifths
        // of 5 is 2.
        Assert.Equal(2, _animator.Transform.Position.Z, 3);
        Step(10);
        // Five frames of 0.02 fill the 0.1 seconds, hence the return in frame 7. The track's last
        // value stays on the object afterwards.
        AssertDiary("it left Idle in 2, it entered Attack in 2, it hit, it left Attack in 7, it entered Idle in 7");
        Assert.Equal(5, _animator.Transform.Position.Z);
    }

    [Fact]
    public void SwitchingOffResetsItAndOnlyTriggersSetOnceItIsOnAgainCount()
    {
        _animator.SetFloat("Speed", 2);
        Step(2);
        _animator.GameObject.SetActive(false);
        // This trigger is set while the object is off and must be lost. The one for Back is set
        // from the probe's callback while the object is being switched on, and must count.
        _animator.SetTrigger("Attack");
        _probe.IsEnabled = true;
        _probe.On["enabled"] = () => _animator.SetTrigger("Back");

        _animator.GameObject.SetActive(true);

        Assert.Equal("Idle", _animator.GetCurrentState()?.Name);
        Step(20);
        Assert.Equal("Back", _animator.GetCurrentState()?.Name);
        Assert.DoesNotContain("it hit", Diary);
    }

    [Fact]
    public void AReportMaySwitchTheObjectOff()
    {
        // The key is the whole text that Teller passes on. Once the object is off, Attack's
        // entering is no longer reported, and the disabled probe adds nothing of its own.
        _probe.On["left Idle in 2"] = () => _animator.GameObject.SetActive(false);
        _animator.SetTrigger("Attack");
        Step(5);
        AssertDiary("it left Idle in 2");
    }

    [Theory]
    [InlineData(false, "Idle")]
    [InlineData(true, "Back")]
    public void ItStandsStillWithEngineTimeUnlessToldOtherwise(bool useRealTime, string state)
    {
        World.Clock.SetFactor("pause", 0);
        _animator.UseRealTime = useRealTime;
        _animator.SetTrigger("Back");
        Step(10);
        Assert.Equal(state, _animator.GetCurrentState()?.Name);
    }

    [Fact]
    public void BlendedClipsKeepInStepAndALoopingEventComesOnceARound()
    {
        _animator.Clips =
            new Dictionary<string, AnimationClip> { ["walk"] = new Clip { Length = 0.3f }, ["run"] = new Clip { Length = 0.1f } };
        _animator.SetFloat("Speed", 2);
        // Speed 2 lies halfway between the points 1 and 3, so both clips weigh 0.5 and a round
        // lasts 0.2 seconds, the mean of 0.3 and 0.1. Walk begins in frame 2, and the 25 frames
        // after it make 0.5 seconds, or two and a half rounds. Each clip is thus halfway through,
        // and the event at 0 has come at the start of three rounds.
        Step(26);

        var pose = new List<ClipSample>();
        _animator.GetPose(pose);
        Assert.Equal([(0.15, 0.5f), (0.05, 0.5f)], pose.Select(sample => (Math.Round(sample.Time, 3), sample.Weight)));
        Assert.Equal(3, Diary.Count(entry => entry == "it step"));
    }

    private sealed class Clip : AnimationClip;

    private sealed class Teller : StateBehaviour
    {
        public override void Entered(Animator animator, AnimatorState state) => Tell(animator, $"entered {state.Name}");

        public override void Left(Animator animator, AnimatorState state) => Tell(animator, $"left {state.Name}");

        private static void Tell(Animator animator, string what) =>
            animator.RequireComponent<Probe>().Note($"{what} in {animator.World.Clock.Frame}");
    }
}
