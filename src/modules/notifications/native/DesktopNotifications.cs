/*
 * Acts as a notifications plugin inside the game itself. Scheduled entries wait in _planned until
 * Update finds them due; Fire then queues them in _unread for display, reports them to the
 * listener, or both. Update also shows the oldest unread entry once no note is open and the player
 * is present, and a click on the note is reported as an opening. Handles made by NativePlugins
 * call the public methods by name, so a rename or an overload fails only at run time.
 */
using System.Text.Json;
using Com.Quillmoor.Core.Engine.Plugins;
using Com.QuillMoor.Core.Engine.Module;

namespace Com.Quillmoor.Core.Engine.Notifications.Native;

/// <summary>The notifications plugin of a desktop: what falls due while the game runs becomes a note in its window.</summary>
/// <remarks>Notes come one after another, and wait while the player is away.</remarks>
public sealed class DesktopNotifications : Component
{
    public const string StandsInFor = NativeWrapperAndroid.MAIN_CLASS_NAME;

    private static DesktopNotifications? _shared;

    private readonly List<Notification> _planned = [];
    private readonly List<Notification> _unread = [];
    private NotificationNote? _note;
    private string? _listenerPath;
    private bool _isInBackground;
    private bool _showsNewestOnly;
    private int _badgeNumber;

    /// <summary>The engine's clock stands still while the machine sleeps.</summary>
    private static DateTimeOffset Now => World.Calendar.GetUtcNow();

    /// <summary>
    /// NativePlugins.GetSharedInstance finds this method by its name. A new component is made
    /// whenever the last no longer exists, and it starts with empty lists.
    /// </summary>
    public static DesktopNotifications SharedInstance()
    {
        if (!_shared.Exists())
            _shared = ModularityUtils.CreateModularityChild(nameof(DesktopNotifications)).AddComponent<DesktopNotifications>();
        return _shared;
    }

    public void SetShowSingleNotificationOnly(bool value) => _showsNewestOnly = value;

    public void SetListener(string path) => _listenerPath = path;

    public void SetAppInBackground(bool value) => _isInBackground = value;

    /// <summary>Replaces the planned notification of the same id. A note has no ticker and no icons, and never recurs.</summary>
    public void ScheduleLocalNotification(
        int delay, int recurrenceType, string id, string? userData, string? line1, string? title, string? ticker,
        string? line2, string? line3, string? smallIcon, string? largeIcon, bool showInForeground)
    {
        CancelLocalNotification(id);
        // Empty lines leave no gap: "Hi", null and "Bye" become two lines.
        string text = string.Join('\n', new[] { line1, line2, line3 }.Where(line => !string.IsNullOrEmpty(line)));
        _planned.Add(new Notification(new(id, userData), title ?? "", text, Now.AddSeconds(delay), showInForeground));
    }

    public void CancelLocalNotification(string id) => _planned.RemoveAll(notification => notification.Info.notification_id == id);

    /// <summary>
    /// Ignores its arguments and answers with a failure, posted through World instead of being sent
    /// directly.
    /// </summary>
    public void RegisterForRemoteNotifications(string senderId, string apiKey, string appId, string productName) =>
        World.Post(() => Send(NotificationExposedApi.RegisterForNotificationsFailed, "A desktop has no push service."));

    public int GetBadgeNumber() => _badgeNumber;

    public void SetBadgeNumber(int value) => _badgeNumber = value;

    protected override void Update()
    {
        // Several entries can fall due between two frames, so this runs until none is left.
        while (TakeDue() is { } due)
            Fire(due);
        if (_unread.Count > 0 && !_isInBackground && !_note.Exists())
            ShowOldestUnread();
    }

    /// <summary>
    /// Takes the first due entry in planning order, not the one due earliest. Removing inside the
    /// foreach works because the method returns at once, before the enumerator moves on.
    /// </summary>
    private Notification? TakeDue()
    {
        foreach (var notification in _planned)
        {
            if (notification.DueTime > Now)
                continue;
            _planned.Remove(notification);
            return notification;
        }
        return null;
    }

    private void Fire(Notification notification)
    {
        // While the player is away, an entry is only queued. In the foreground the listener always
        // hears of it, and a note is queued only if the entry allows that.
        if (_isInBackground || notification.ShowsInForeground)
        {
            // Drops the notes still waiting; one already on screen stays.
            if (_showsNewestOnly)
                _unread.Clear();
            _unread.Add(notification);
        }
        if (!_isInBackground)
            Send(NotificationExposedApi.NotificationsReceivecInForeground, JsonSerializer.Serialize(notification.Info));
    }

    private void ShowOldestUnread()
    {
        // Taken off the queue before it is shown, so each entry gets one note.
        var (info, title, text, _, _) = _unread[0];
        _unread.RemoveAt(0);
        _note = NotificationNote.Show(Transform, title, text);
        _note.Opened += () => Send(NotificationExposedApi.AppOpenFromNotifications, JsonSerializer.Serialize(info));
    }

    /// <summary>
    /// Before SetListener has been called the path is null, and NativeMessages logs an error
    /// instead of delivering.
    /// </summary>
    private void Send(string method, string text) => NativeMessages.Send(_listenerPath, method, text);

    private sealed record Notification(
        NotificationRecievedInfo Info, string Title, string Text, DateTimeOffset DueTime, bool ShowsInForeground);
}
