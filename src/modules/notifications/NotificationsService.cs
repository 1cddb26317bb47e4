/*
 * Works as a small state machine between the game and a native bridge. Enable stores what is
 * wanted and calls RefreshState, which either asks the device for the next missing thing
 * (permission, then a push token) or reports the outcome. The bridge's answers update
 * _receivedSettings, DeviceToken or _disabledReasons and call RefreshState again, until
 * OnSystemEnabled or OnSystemDisabled is raised. Scheduling and cancelling do nothing unless
 * Enabled is true.
 */
using Com.Quillmoor.Core.Engine.Notifications.Native;

namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>Gets the device's permission and, for push messages, its token; from then on it passes notifications along.</summary>
public sealed class NotificationsService : INotificationsService
{
    private readonly INativeBridge _bridge;
    /// <summary>
    /// What the device last granted; null means that it has not answered yet, which makes
    /// RefreshState ask for permission.
    /// </summary>
    private DeviceNotificationSettings? _receivedSettings;

    // Reasons are never taken back: a refusal holds until the process ends.
    private NotificationsDisabledReasons _disabledReasons;

    public NotificationsService(GameObject receiver)
    {
        _bridge = receiver.AddComponent<NativeBridge>();
        _bridge.Init();
        _bridge.OnNotificationSettingsRegistered += SettingsRegisteredHandler;
        _bridge.OnNotificationSettingsRecieved += settings => OnDeviceSettingsUpdated?.Invoke(settings);
        _bridge.OnOpenFromNotification += OpenFromNotificationHandler;
        _bridge.OnNotificationReceivedInForeground += (id, userData) => OnNotificationReceivedInForeground?.Invoke(id, userData);
        _bridge.OnRegistrationSucceeded += RegistrationSucceeded;
        _bridge.OnRegistrationFailed += RegistrationFailed;
    }

    public event OnServiceEnabledEvent? OnSystemEnabled;

    public event OnServiceDisabledEvent? OnSystemDisabled;

    public event OnNotificationReceived? OnNotificationReceivedInForeground;

    public event OnNotificationReceived? OnOpenFromNotification;

    public event OnDeviceSettingsUpdatedEvent? OnDeviceSettingsUpdated;

    public bool Enabled { get; private set; }

    public DeviceNotificationSettings? RequestedSettings { get; private set; }

    public int BadgeNumber { get => _bridge.BadgeNumber; set => _bridge.BadgeNumber = value; }

    public string? DeviceToken { get; private set; }

    public NotificationRecievedInfo? OpenedFromNotification { get; private set; }

    public NotificationsManager NotificationsManager { get; } = new();

    private bool WantsAny => RequestedSettings?.LocalNotifications == true || WantsRemote;

    private bool WantsRemote => RequestedSettings?.RemoteNotifications == true;

    public void Enable() =>
        Enable(new(localNotifications: true, remoteNotifications: true, badge: true, sound: true, alert: true));

    public void EnableLocalOnly() =>
        Enable(new(localNotifications: true, remoteNotifications: false, badge: true, sound: true, alert: true));

    /// <summary>
    /// May be called again: with permission and any needed token already at hand, it raises
    /// OnSystemEnabled before returning.
    /// </summary>
    public void Enable(DeviceNotificationSettings settings)
    {
        RequestedSettings = settings;
        if (!WantsAny)
            throw new ArgumentException("To enable the Notifications system you must request at least local notifications.");
        RefreshState();
    }

    public void RequestSettings() => _bridge.RequestDeviceSettings();

    public void ScheduleLocalNotification(LocalNotificationDetails? details)
    {
        if (details is null || !Enabled)
            return;
        // The id is what cancelling and looking up go by, so a null one is refused before anything
        // is recorded or sent.
        if (details.NotificationId is null)
            throw new ArgumentException($"Try to schedule a notification without NotificationId : {details}");
        NotificationsManager.AddNotificationDetails(details);
        _bridge.ScheduleLocalNotification(details);
    }

    public void CancelLocalNotification(string notificationId)
    {
        if (Enabled)
            _bridge.CancelLocalNotification(notificationId);
    }

    /// <summary>
    /// On return the device is asked for its settings again, but only if notifications were
    /// requested at all.
    /// </summary>
    public void SetAppIsInBackground(bool value)
    {
        _bridge.SetAppIsInBackground(value);
        if (value)
            OpenedFromNotification = null;
        else if (WantsAny)
            _bridge.RequestDeviceSettings();
    }

    /// <summary>Takes the next step towards being enabled; every answer of the device leads here again.</summary>
    private void RefreshState()
    {
        // Checked first, so one recorded reason outweighs any permission or token, and a later
        // Enable only reports the refusal again.
        if (_disabledReasons != NotificationsDisabledReasons.None)
        {
            Enabled = false;
            OnSystemDisabled?.Invoke(_disabledReasons);
            return;
        }
        if (!WantsAny)
            return;

        if (_receivedSettings is null)
        {
            _bridge.RequestPermissionForLocalNotifications();
        }
        else if (WantsRemote && DeviceToken is null)
        {
            // Reached only with permission in hand. A request for local notifications alone skips
            // this step and is enabled without a token.
            _bridge.RegisterForRemoteNotifications();
        }
        else
        {
            Enabled = true;
            OnSystemEnabled?.Invoke(_receivedSettings, DeviceToken);
        }
    }

    private void SettingsRegisteredHandler(DeviceNotificationSettings granted)
    {
        if (_receivedSettings is { } before)
        {
            // Once an answer is stored, only a switch of the overall permission counts. If local
            // notifications stay granted and just Sound changes, the new answer is ignored here;
            // if they go from granted to refused, listeners are told and the service becomes
            // disabled.
            if ((before.LocalNotifications || before.RemoteNotifications) == granted.LocalNotifications)
                return;
            OnDeviceSettingsUpdated?.Invoke(granted);
        }
        _receivedSettings = granted;
        // Refusing a wanted push permission disables everything. After Enable(), a grant of Local
        // without Remote counts as denied; after EnableLocalOnly() the same grant is enough.
        if (!granted.LocalNotifications || (WantsRemote && !granted.RemoteNotifications))
            _disabledReasons |= NotificationsDisabledReasons.PermissionDenied;
        RefreshState();
    }

    private void OpenFromNotificationHandler(string? notificationId, string? userData)
    {
        // Listeners get the id and data as arguments; OpenedFromNotification changes only after
        // they return.
        OnOpenFromNotification?.Invoke(notificationId, userData);
        OpenedFromNotification = new NotificationRecievedInfo(notificationId, userData);
    }

    private void RegistrationSucceeded(string token)
    {
        DeviceToken = token;
        RefreshState();
    }

    private void RegistrationFailed(NotificationsDisabledReasons reasons)
    {
        // Flags add up: NoSenderIdRegistered (8) with FailToRegister (2) is stored as 10, and
        // listeners receive both. Local notifications end with it too, since RefreshState then
        // clears Enabled.
        _disabledReasons |= reasons | NotificationsDisabledReasons.FailToRegister;
        RefreshState();
    }
}
