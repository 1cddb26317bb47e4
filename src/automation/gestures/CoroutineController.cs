namespace UIAutomation.Engine3d;

/// <summary>How far the command in the slot has come.</summary>
public enum CoroutineState
{
    Ready,
    Running,
    Finished,
}

/// <summary>The one slot for a command that takes several frames, so that gestures never overlap.</summary>
public sealed class CoroutineController : Component
{
    private string _postponedResponse = "";

    public CoroutineState State { get; private set; }

    /// <summary>False, with nothing changed, while the slot is taken.</summary>
    public bool TryStart(IEnumerator<Wait> action, string postponedResponse)
    {
        if (State != CoroutineState.Ready)
        {
            Log.Error($"Unable to start coroutine in state: {State}");
            return false;
        }

        (State, _postponedResponse) = (CoroutineState.Running, postponedResponse);
        StartRoutine(Run(action));
        return true;
    }

    /// <summary>Frees the slot and gives the reply. Whoever started the action calls this once it has finished.</summary>
    public string Collect()
    {
        State = CoroutineState.Ready;
        return _postponedResponse;
    }

    private IEnumerator<Wait> Run(IEnumerator<Wait> action)
    {
        yield return Wait.For(action);
        yield return Wait.EndOfFrame;
        State = CoroutineState.Finished;
    }
}
