namespace ORV.Services;

/// <summary>
/// Repeats what the game cannot do without: a few times by itself, then whenever the player closes the bad news.
/// </summary>
internal sealed class PatientRetry(
    Action attempt,
    ICoroutineProvider routines,
    ORVMessageBroker broker,
    NetworkNotices notices,
    UiService ui)
{
    private const int SilentRetries = 2;
    private const float PauseSeconds = 3;

    private Routine? _pause;
    private int _failures;
    private bool _isWaitingForPlayer;

    /// <param name="explain">Shows the bad news in the error popup, where it is not that the server is down.</param>
    public void Failed(Action? explain = null)
    {
        Cancel();
        _pause = routines.StartCoroutine(RetryAfterPause(explain));
    }

    public void Succeeded()
    {
        bool wasWaitingForPlayer = _isWaitingForPlayer;
        Cancel();
        _failures = 0;
        if (wasWaitingForPlayer)
            ui.Hide(ScreenType.Error);
    }

    /// <summary>Says that the server is down; closing that popup is the next attempt.</summary>
    public void LeaveToPlayer(Action? explain = null)
    {
        Cancel();
        _failures = 0;
        (explain ?? notices.ShowServerDown)();
        _isWaitingForPlayer = true;
        broker.Sub<UiElementClosedEvent>(OnUiElementClosed);
    }

    /// <summary>Somebody else makes the next attempt.</summary>
    public void Cancel()
    {
        _pause?.Stop();
        _isWaitingForPlayer = false;
        broker.Unsubscribe<UiElementClosedEvent>(OnUiElementClosed);
    }

    private IEnumerator<Wait> RetryAfterPause(Action? explain)
    {
        yield return Wait.RealSeconds(PauseSeconds);
        _pause = null;

        // Only a newer game helps against that one, and its popup must stay in front.
        if (ui.IsVisible(ScreenType.UpdateRequired))
            yield break;

        if (++_failures > SilentRetries)
            LeaveToPlayer(explain);
        else
            attempt();
    }

    private void OnUiElementClosed(UiElementClosedEvent closed)
    {
        if (closed.ScreenType != ScreenType.Error)
            return;

        Cancel();
        attempt();
    }
}
