/*
 * Turns objective events from the message broker into banners. Notify gives each piece of news to
 * the NotificationDelay of its objective, which after a quiet second calls
 * ShowOrEnqueueNotification. That shows it if FindFreeBanner yields a banner, and otherwise puts
 * it in _mergedNotificationSet. The queue is looked at again when a banner registers, when the
 * game is unpaused and when a banner reports its end; _onScreen keeps a second banner from
 * starting meanwhile.
 */
using ORV.Msgs.GameStateManager;
using ORV.Objectives.Events;
using static ORV.Objectives.StageObjective;

namespace ORV.Objectives.Notifications;

/// <summary>Shows the news of objectives as banners, one at a time and never while the game is paused.</summary>
public class NotificationManager(ObjectiveService objectiveService, ICoroutineProvider routines, ORVMessageBroker messageBroker)
    : IInitializable
{
    private readonly Dictionary<ObjectiveStatus, ObjectiveNotification> _registeredNotificationObjects = [];
    /// <summary>
    /// By objective index, so that news of one objective does not restart the wait of another.
    /// </summary>
    private readonly Dictionary<int, NotificationDelay> _notificationDelays = [];
    private readonly NotificationSet _mergedNotificationSet = new();
    /// <summary>
    /// While this banner exists, FindFreeBanner yields none, whatever the status asked for.
    /// </summary>
    private ObjectiveNotification? _onScreen;

    public virtual void Initialize()
    {
        messageBroker.Sub<ObjectiveStartedEvent>(started => Notify(started, ObjectiveStatus.Available));
        messageBroker.Sub<ObjectiveProgressChangedEvent>(ObjectiveProgressChanged);
        messageBroker.Sub<ObjectiveCompleteEvent>(done => Notify(done, ObjectiveStatus.Successful));
        messageBroker.Sub<ObjectiveFailedEvent>(lost => Notify(lost, ObjectiveStatus.Failed));
        messageBroker.Sub<StageCompletedEvent>(_ => ClearRemainingNotifications());
        // FindFreeBanner yields nothing during a pause, so the queue has to be looked at again
        // afterwards.
        messageBroker.Sub<TimeManagerUnpaused>(_ => CheckForNotifications());
        messageBroker.Sub<LocalizationService.LocaleChangedEvent>(_ => TranslateShownNotification());

        // A stage that is given up is never completed, and its news must not turn up in the next.
        messageBroker.Sub<StageLoadRequest>(_ => ClearRemainingNotifications());
    }

    /// <summary>Not yet true during the second in which an objective's news is collected.</summary>
    public virtual bool HasPending(int objectiveIndex) => _mergedNotificationSet.HasPending(objectiveIndex);

    /// <summary>It takes the place of any other banner of its kind.</summary>
    public void RegisterNotification(ObjectiveNotification banner)
    {
        if (_registeredNotificationObjects.TryGetValue(banner.Status, out var other))
            UnregisterNotification(other);
        // Set before the check below, which may start queued news on this very banner.
        banner.NotificationComplete = OnNotificationComplete;
        _registeredNotificationObjects[banner.Status] = banner;
        CheckForNotifications();
    }

    public void UnregisterNotification(ObjectiveNotification banner)
    {
        // A banner that has been replaced may still unregister later, and must not take its
        // successor out.
        if (_registeredNotificationObjects.GetValueOrDefault(banner.Status) != banner)
            return;

        banner.NotificationComplete = null;
        _registeredNotificationObjects.Remove(banner.Status);
        if (_onScreen == banner)
            _onScreen = null;
    }

    public void ClearRemainingNotifications()
    {
        // A running wait would still call back after its delay has left the dictionary, so each is
        // stopped first. The banner on screen plays on.
        foreach (var delay in _notificationDelays.Values)
            delay.Cancel();
        _notificationDelays.Clear();
        _mergedNotificationSet.Clear();
    }

    private void ObjectiveProgressChanged(ObjectiveProgressChangedEvent progress)
    {
        // A Run objective reports every second of game time, so its progress is left out, or it
        // would keep asking for banners.
        if (objectiveService.GetAllObjectives().ElementAtOrDefault(progress.ObjectiveIndex) is not { } objective)
            Log.Info($"Objective not in progress: {progress}");
        else if (objective.Type != ObjectiveType.Run)
            Notify(progress, ObjectiveStatus.Available, progress.CurrentProgress, progress.MaxProgress);
    }

    private void Notify(ObjectiveBaseEvent news, ObjectiveStatus status, int current = 0, int max = 0)
    {
        int index = news.ObjectiveIndex;
        // No objective at this index means no title, and the lookup by index below relies on that
        // check.
        if (GetTitle(index) is not { } title)
            return;

        // What has not had its turn yet counts already, but the stage's map does not list it either.
        if (status == ObjectiveStatus.Available && objectiveService.GetAllObjectives()[index].Status == ObjectiveStatus.Unavailable)
            return;

        var data = new NotificationData(index, status, title)
        {
            CurrentProgress = current,
            MaxProgress = max,
        };
        if (!_notificationDelays.TryGetValue(index, out var delay))
            _notificationDelays[index] = delay = new NotificationDelay(routines, index, ShowOrEnqueueNotification);
        // Queued progress that this news adds to goes at once, or a banner that frees up during
        // the second would show the outdated count.
        _mergedNotificationSet.RemoveRelated(data);
        delay.AddNotification(data);
    }

    private void ShowOrEnqueueNotification(NotificationData data)
    {
        if (FindFreeBanner(data) is not { } banner)
        {
            _mergedNotificationSet.Add(data);
            return;
        }

        // The player may have changed the language while it waited.
        _onScreen = banner;
        banner.ShowNotification(data with { Message = GetTitle(data.ObjectiveIndex) ?? data.Message });
    }

    private void TranslateShownNotification()
    {
        if (_onScreen.Exists() && GetTitle(_onScreen.ObjectiveIndex) is { } title)
            _onScreen.NotificationText.Value = title;
    }

    private string? GetTitle(int objectiveIndex) =>
        objectiveService.GetAllObjectives().ElementAtOrDefault(objectiveIndex) is { } objective
            ? objectiveService.GetObjectiveTitle(objective)
            : null;

    private void CheckForNotifications()
    {
        // Only the oldest is considered, so while its kind has no banner, newer news waits too.
        if (_mergedNotificationSet.GetFirst() is not { } next || !FindFreeBanner(next).Exists())
            return;

        _mergedNotificationSet.Remove(next);
        ShowOrEnqueueNotification(next);
    }

    private ObjectiveNotification? FindFreeBanner(NotificationData data) => TimeManager.IsPaused || _onScreen.Exists()
        ? null
        : _registeredNotificationObjects.GetValueOrDefault(data.ObjectiveStatus);

    private void OnNotificationComplete(ObjectiveNotification banner)
    {
        // A banner also reports its end when it is switched off, even if it was not showing
        // anything.
        if (_onScreen != banner)
            return;

        // Published before the next check, which may put other news on this banner and so change
        // its ObjectiveIndex.
        messageBroker.Pub(new ObjectiveCompleteAnimationFinished(banner.ObjectiveIndex, banner.Status));
        _onScreen = null;

        // One that is switched off goes with its neighbours, so the rest waits until they are back.
        if (banner.IsActiveAndEnabled)
            CheckForNotifications();
    }
}
