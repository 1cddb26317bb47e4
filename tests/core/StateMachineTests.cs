/*
 * Checks how the state machine switches between game states, stacks them, queues requests and
 * recovers from failures. Three scripted states and the machine's events write to one list,
 * _steps, so a whole switch can be compared as a line of text. The constructor brings the machine
 * into the level state and empties the list, and each test goes on from there. Settle plays frames
 * until the switch is over and returns the steps since it was last called.
 */
using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.Tests.Core;

public sealed class StateMachineTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<string> _steps = [];
    private readonly StateMachine _machine;
    private readonly ScriptedState _map;
    private readonly ScriptedState _level;
    private readonly ScriptedState _battle;

    public StateMachineTests()
    {
        (_map, _level, _battle) = (new(this, "map"), new(this, "level"), new(this, "battle"));
        // The map is the state the machine turns to when a switch fails.
        _machine = new StateMachine(_game.Get<ICoroutineProvider>(), _game.Get<AssetProviderService>()) { Fallback = _map };
        _machine.OnGameStateSwitchEvent += () => _steps.Add("switch");
        _machine.OnGameStateVisibleEvent += _ => _steps.Add("visible");
        _machine.OnGameStateFailedEvent += () => _steps.Add("failed");
        _machine.LoadState(_level);
        Settle();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ASwitchIsAnnouncedAtOnceAndHoldsTimeUntilTheNewStateResumes()
    {
        _machine.LoadState(_map);
        // No frame has passed yet, so the event and the pause of the old state happen within
        // LoadState itself.
        Assert.Equal(["switch", "level.Pause"], _steps);
        Assert.Equal(0f, _game.World.Clock.TimeScale);

        Assert.Equal("switch level.Pause level.Unload map.Load map.Resume map.Visible visible", Settle());
        Assert.Equal(1f, _game.World.Clock.TimeScale);
    }

    [Fact]
    public void APushedStateWaitsHiddenAndComesBackWithoutLoading()
    {
        _machine.LoadState(_battle, currentStateToStackAndPauseIt: true);
        Assert.Equal("switch level.Pause battle.Load battle.Resume battle.Visible visible", Settle());
        // The paused level cannot be found while the battle is on. It returns below without a Load
        // step, so it was only hidden.
        Assert.Null(GameObject.Find("level"));

        _machine.LoadPrevious();
        Assert.Equal("switch battle.Unload level.Resume level.Visible visible", Settle());
        Assert.NotNull(GameObject.Find("level"));

        // The stack is empty now, so the request does nothing.
        _machine.LoadPrevious();
        Assert.Equal("", Settle());
    }

    [Fact]
    public void AClearingSwitchUnloadsTheStackFirst()
    {
        _machine.LoadState(_battle, currentStateToStackAndPauseIt: true);
        Settle();

        _machine.LoadState(_map, clearStack: true);

        // The waiting level goes first and without a Pause, since it was paused when it was
        // pushed. Only then does the running battle end.
        Assert.StartsWith("switch level.Unload battle.Pause battle.Unload map.Load", Settle());
        Assert.Equal(0, _machine.StatesOnStack);
    }

    [Fact]
    public void RequestsTakeTurnsAndADoubleTapCountsOnce()
    {
        _machine.LoadState(_battle, currentStateToStackAndPauseIt: true);
        // One frame puts the first switch under way. The repeated request for the battle is then
        // dropped, while the way back waits for its turn.
        _game.Step();
        _machine.LoadState(_battle, currentStateToStackAndPauseIt: true);
        _machine.LoadPrevious();

        Assert.Equal(
            "switch level.Pause battle.Load battle.Resume battle.Visible visible "
            + "switch battle.Unload level.Resume level.Visible visible",
            Settle());
    }

    [Theory]
    [InlineData("level", "Pause")]
    [InlineData("battle", "Load")]
    [InlineData("battle", "Resume")]
    public void AFailedStepLeadsToTheFallbackAndLeavesNothingLoaded(string state, string step)
    {
        (state == "level" ? _level : _battle).FailingStep = step;

        _machine.LoadState(_battle, currentStateToStackAndPauseIt: true);

        Assert.EndsWith("map.Load map.Resume map.Visible visible failed", Settle());
        // The scene of the failed state and that of the stacked level must both be gone.
        Assert.Equal(["AppStart", "map"], _game.World.Scenes.Loaded.Select(scene => scene.Name));
        // The switch had stopped time, so the failure must also set the scale back to 1.
        Assert.Equal((0, 1f), (_machine.StatesOnStack, _game.World.Clock.TimeScale));
        Assert.Single(_game.TakeErrors());
    }

    [Fact]
    public void WhenTheFallbackFailsTooTheSwitchStillEndsAndTheNextOneWorks()
    {
        _map.FailingStep = "Load";
        _machine.LoadState(_map);
        Assert.EndsWith("map.Load map.Unload failed", Settle());
        Assert.Null(_machine.CurrentState);
        // The map fails twice, first as the requested state and then as the fallback, with one
        // error for each.
        Assert.Equal(2, _game.TakeErrors().Count);

        _machine.LoadState(_level);
        // There is no current state to leave, so the steps begin with the Load.
        Assert.Equal("switch level.Load level.Resume level.Visible visible", Settle());
    }

    [Fact]
    public void AStateThatFailsWhenItBecomesVisibleDoesNotKeepTheLoadingScreenUp()
    {
        _map.FailingStep = "Visible";

        _machine.LoadState(_map);

        // The visible event comes in spite of the exception and no failed event follows: the map
        // is loaded and stays.
        Assert.EndsWith("map.Visible visible", Settle());
        Assert.Single(_game.TakeErrors());
    }

    private string Settle()
    {
        _game.StepUntil(() => !_machine.IsInTransition);
        string steps = string.Join(' ', _steps);
        // Emptied so that the next call returns only the steps of the next switch.
        _steps.Clear();
        return steps;
    }

    private sealed class ScriptedState(StateMachineTests test, string name) : GameState(
        test._game.Get<ICoroutineProvider>(),
        test._game.Get<AssetProviderService>(),
        new GameStateInformations(name, loadSceneWithState: false))
    {
        public string? FailingStep { get; set; }

        public override IEnumerator<Wait> Load(Action? containerSceneLoadedCallback = null)
        {
            // Load is no iterator, so the scene exists as soon as it is called, even when the Load
            // step then fails. The object bears the name of the scene so that tests can look for
            // it.
            new GameObject(BasicInformations.Scene).MoveToScene(World.Current.Scenes.Create(BasicInformations.Scene));
            return Step("Load", base.Load());
        }

        public override IEnumerator<Wait> Unload() => Step("Unload", base.Unload());

        public override IEnumerator<Wait> Pause() => Step("Pause", base.Pause());

        public override IEnumerator<Wait> Resume() => Step("Resume", base.Resume());

        public override void OnStateVisible() => Note("Visible");

        /// <summary>
        /// As an iterator it runs its body only when the machine advances it, so a scripted failure
        /// arises inside the running switch and not in the call that creates the routine.
        /// </summary>
        private IEnumerator<Wait> Step(string step, IEnumerator<Wait> rest)
        {
            Note(step);
            yield return Wait.For(rest);
        }

        private void Note(string step)
        {
            // Noted before the throw, so a failing step appears in the list as well.
            test._steps.Add($"{BasicInformations.Scene}.{step}");
            if (step == FailingStep)
                throw new InvalidOperationException($"{step} fails.");
        }
    }
}
