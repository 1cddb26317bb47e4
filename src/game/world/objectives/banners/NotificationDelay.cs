namespace ORV.Objectives.Notifications;

/// <summary>Collects the news of one objective until it has been quiet for a second, and passes the most telling on.</summary>
public sealed class NotificationDelay(ICoroutineProvider routines, int objectiveIndex, Action<NotificationData> callback)
{
    private const float DelayTime = 1;

    private NotificationData? _lastMessage;
    private Routine? _wait;

    public void AddNotification(NotificationData data)
    {
        if (data.ObjectiveIndex != objectiveIndex)
            return;

        Cancel();
        if (_lastMessage is null || data.AddsTo(_lastMessage))
            _lastMessage = data;
        _wait = routines.StartCoroutine(PassOnLater(_lastMessage));
    }

    public void Cancel()
    {
        _wait?.Stop();
        _wait = null;
    }

    private IEnumerator<Wait> PassOnLater(NotificationData data)
    {
        yield return Wait.Seconds(DelayTime);
        (_wait, _lastMessage) = (null, null);
        callback(data);
    }
}
