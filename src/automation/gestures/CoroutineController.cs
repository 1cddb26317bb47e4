namespace UIAutomation.Engine3d;

/// <summary>How far the command in the slot has come.</summary>
public enum CoroutineState
{
    Ready,
    Running,
    Finished,
}

/// <summary>The one slot for a command that takes several frames, so that gestures never overlap.</summary>
public sealed class CoroutineController
{
    public static CoroutineController Instance => World.Current.Lasting<CoroutineController>();

    public CoroutineState State { get; set; }

    /// <summary>The reply that is due when the action has finished.</summary>
    public string PostponedResponse { get; private set; } = "";

    /// <summary>False, with nothing changed, while the slot is taken.</summary>
    public bool StartCoroutine(Component host, IEnumerator<Wait> routine, string postponedResponse)
    {
        if (State != CoroutineState.Ready)
        {
            Log.Error($"Unable to start coroutine in state: {State}");
            return false;
        }

        (State, PostponedResponse) = (CoroutineState.Running, postponedResponse);
        host.StartRoutine(Start(routine));
        return true;
    }

    /// <summary>Frees the slot and gives the reply. Whoever started the action calls this once it has finished.</summary>
    public string Collect()
    {
        State = CoroutineState.Ready;
        return PostponedResponse;
    }

    private IEnumerator<Wait> Start(IEnumerator<Wait> routine)
    {
        yield return Wait.For(routine);
        yield return Wait.EndOfFrame;
        State = CoroutineState.Finished;
    }
}
