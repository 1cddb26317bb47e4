using Assets = Com.Quillmoor.Core.AssetProviderService.AssetProviderService;

namespace Com.Quillmoor.Core.StateMachine;

/// <summary>Moves the game from one state to the next, one transition at a time, and keeps paused states on a stack.</summary>
/// <remarks>A transition always ends: when a step fails, all states are unloaded and <see cref="Fallback"/> is loaded.</remarks>
public class StateMachine(ICoroutineProvider coroutineProvider, Assets assetProviderService)
{
    private readonly List<GameState> _statesStack = [];

    // The first request is the one that runs.
    private readonly List<Request> _requests = [];
    private bool _isWorking;

    /// <summary>A switch or a return begins.</summary>
    public event Action? OnGameStateSwitchEvent;

    /// <summary>The state is loaded, resumed and ready to be seen; its own <c>OnStateVisible</c> has run.</summary>
    public event Action<GameState>? OnGameStateVisibleEvent;

    /// <summary>A transition has failed. By now the fallback is visible, or, if that failed too, no state is current.</summary>
    public event Action? OnGameStateFailedEvent;

    public GameState? CurrentState { get; private set; }

    /// <summary>The safe place to which a failed transition leads.</summary>
    public GameState? Fallback { get; set; }

    public int StatesOnStack => _statesStack.Count;

    public bool IsInTransition => _requests.Count > 0;

    /// <summary>Starts the switch, or queues it behind the running one. The same request twice counts once.</summary>
    public virtual void LoadState(GameState state, bool currentStateToStackAndPauseIt = false, bool clearStack = false) =>
        Enqueue(new Request(state, currentStateToStackAndPauseIt, clearStack));

    /// <summary>Returns to the state on top of the stack, if there is one.</summary>
    public void LoadPrevious() => Enqueue(new Request(State: null));

    private void Enqueue(Request request)
    {
        if (IsInTransition && _requests[^1] == request)
        {
            Log.Warning($"The way to {request.State?.GetType().Name ?? "the previous state"} was asked for twice.");
            return;
        }

        _requests.Add(request);
        if (!_isWorking)
            coroutineProvider.StartCoroutine(WorkOffRequests());
    }

    private IEnumerator<Wait> WorkOffRequests()
    {
        _isWorking = true;
        while (IsInTransition)
        {
            var request = _requests[0];
            if (request.State is null && PreviousState() is null)
            {
                _requests.RemoveAt(0);
                continue;
            }

            Raise(OnGameStateSwitchEvent);
            var transition = coroutineProvider.StartCoroutine(request.State is { } state ? Switch(state, request) : Return());
            yield return Wait.UntilOver(transition);
            if (transition.Failed)
                yield return Wait.For(Recover());
            else
                _requests.RemoveAt(0);

            AnnounceVisible();
            if (transition.Failed)
                Raise(OnGameStateFailedEvent);
        }

        _isWorking = false;
    }

    private IEnumerator<Wait> Switch(GameState state, Request request)
    {
        while (request.ClearStack && _statesStack.Count > 0)
        {
            yield return Wait.For(_statesStack[0].Unload());
            _statesStack.RemoveAt(0);
        }

        if (CurrentState is { } leaving)
            yield return Wait.For(Leave(leaving, request.Push));
        yield return Wait.For(Enter(state));
    }

    private IEnumerator<Wait> Leave(GameState state, bool push)
    {
        yield return Wait.For(state.Pause());
        if (push && state.BasicInformations.Scene.Length > 0)
        {
            _statesStack.Add(state);
            SetRootsActive(state, false);
        }
        else
        {
            yield return Wait.For(state.Unload());
        }
    }

    private IEnumerator<Wait> Enter(GameState state)
    {
        CurrentState = state;
        yield return Wait.For(state.Load());
        yield return Wait.For(state.Resume());
        yield return Wait.For(LetLoadingScreenDraw());
        yield return Wait.For(assetProviderService.UnloadUnusedAssetsAsync());
        yield return Wait.For(LetLoadingScreenDraw());
        Resources.CollectGarbage();

        // What the state shows is drawn below the loading screen first, so that nothing is missing when that goes. Scripts and
        // cameras move in the first frame, and so the second picture shows much for the first time, too.
        World.Current.Rendering.IsCovered = false;
        yield return Wait.For(LetLoadingScreenDraw());
    }

    private static IEnumerator<Wait> LetLoadingScreenDraw()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
    }

    private GameState? PreviousState() => _statesStack.LastOrDefault(state => state != CurrentState);

    private IEnumerator<Wait> Return()
    {
        var target = PreviousState()!;
        yield return Wait.NextFrame;
        SetRootsActive(target, true);
        yield return Wait.For(CurrentState!.Unload());
        CurrentState = target;
        yield return Wait.For(target.Resume());
        _statesStack.Remove(target);
    }

    private static void SetRootsActive(GameState state, bool active)
    {
        foreach (var root in World.Current.Scenes.Find(state.BasicInformations.Scene)?.Roots ?? [])
            root.SetActive(active);
    }

    private IEnumerator<Wait> Recover()
    {
        yield return Wait.For(AbandonAllStates());
        if (Fallback is not null)
        {
            var attempt = coroutineProvider.StartCoroutine(Enter(Fallback));
            yield return Wait.UntilOver(attempt);
            if (attempt.Failed)
                yield return Wait.For(AbandonAllStates());
        }

        // What was asked for in the meantime counted on the state that could not be reached.
        _requests.Clear();
        World.Current.Clock.EndAllFactors();
    }

    private IEnumerator<Wait> AbandonAllStates()
    {
        foreach (var state in _statesStack.Append(CurrentState).OfType<GameState>().Distinct().ToList())
            yield return Wait.UntilOver(coroutineProvider.StartCoroutine(state.Unload()));
        _statesStack.Clear();
        CurrentState = null;
    }

    private void AnnounceVisible()
    {
        if (CurrentState is not { } state)
            return;

        Raise(state.OnStateVisible);
        foreach (var listener in Delegate.EnumerateInvocationList(OnGameStateVisibleEvent))
            Raise(() => listener(state));
    }

    /// <summary>No listener may keep the one that hides the loading screen from being called.</summary>
    private static void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            LoggingService.LogFailureOf(listener);
    }

    /// <summary>A switch, or without a state a return.</summary>
    private readonly record struct Request(GameState? State, bool Push = false, bool ClearStack = false);
}
