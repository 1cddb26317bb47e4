/*
 * Schedules local reminders on the device and mirrors them in NotificationModel, which is saved as
 * JSON. Public methods work through two helpers: Leave adds a reminder to record and device,
 * TakeBack removes one from both. Each helper returns whether the record changed, so that a batch
 * is saved once at its end. The record holds translation keys and due times, which lets the
 * scheduler rebuild reminders after a change of language and cancel those of a former account.
 * Initialize must follow injection, and Dispose detaches the device's events.
 */
using Com.Quillmoor.Core.Engine.Notifications;
using static ORV.Services.LocalizationService;

namespace ORV.Notification;

/// <summary>Leaves reminders with the device, and keeps a saved record of them so that all can be taken back.</summary>
public class NotificationScheduler : IInitializable, IDisposable
{
    private INotificationsService _device = null!;
    private ORVMessageBroker _messageBroker = null!;
    private LocalizationService _localizationService = null!;
    private ModelCache _modelCache = null!;
    private ConfigurationService _configurationService = null!;
    private TimeManager _timeManager = null!;

    /// <summary>
    /// The model's own list, not a copy: a change to it lasts beyond this run only after Save.
    /// </summary>
    private List<NotificationModel.NotificationDetails> Sent => _modelCache.Get<NotificationModel>().NotificationsSent;

    [Inject]
    public void AfterInject(
        INotificationsService device,
        ORVMessageBroker messageBroker,
        LocalizationService localizationService,
        ModelCache modelCache,
        ConfigurationService configurationService,
        TimeManager timeManager)
    {
        _device = device;
        _messageBroker = messageBroker;
        _localizationService = localizationService;
        _modelCache = modelCache;
        _configurationService = configurationService;
        _timeManager = timeManager;
    }

    public void Initialize()
    {
        // The handlers are attached before the service is enabled, so that an event raised while
        // it starts is not missed.
        _device.OnSystemDisabled += OnDisabled;
        _device.OnOpenFromNotification += OnOpened;
        _device.OnNotificationReceivedInForeground += OnReceived;
        _device.EnableLocalOnly();
        _device.BadgeNumber = 0;
        _messageBroker.Sub<LocalizationLoadedEvent>(ScheduleDefaultNotifications);
        _messageBroker.Sub<LocaleChangedEvent>(_ => TranslateAnew());
        _messageBroker.Sub<PlayerCredentialsModel>(OnLogin);
    }

    /// <summary>The device's service outlives an in-app restart, and must not keep this scheduler alive.</summary>
    public void Dispose()
    {
        _device.OnSystemDisabled -= OnDisabled;
        _device.OnOpenFromNotification -= OnOpened;
        _device.OnNotificationReceivedInForeground -= OnReceived;
    }

    /// <summary>Leaves reminders in place of those with the same ids.</summary>
    public void Reschedule(params IEnumerable<LocalNotificationDetails> reminders)
    {
        bool hasChanged = false;
        // The single | matters: || would skip Leave whenever TakeBack had removed something. The
        // order matters too, as TakeBack would otherwise remove the entry just added. With push
        // disabled, the old reminder still goes and no new one comes.
        foreach (var details in reminders)
            hasChanged |= TakeBack(details.NotificationId) | Leave(details);
        if (hasChanged)
            Save();
    }

    /// <summary>
    /// Does not remove an earlier entry with the same id from the record; Reschedule does.
    /// </summary>
    public void Schedule(LocalNotificationDetails details)
    {
        if (Leave(details))
            Save();
    }

    public void Cancel(string? id)
    {
        if (TakeBack(id))
            Save();
    }

    public void CancelAllNotifications() => CancelWhere(_ => true);

    public void RemoveAlreadyDisplayedNotifications() =>
        CancelWhere(sent => sent.Timestamp < _timeManager.GetCurrentServerTimeLong());

    /// <returns>Whether the record has changed.</returns>
    private bool Leave(LocalNotificationDetails details)
    {
        if (_modelCache.Get<SettingsConfigurationModel>().PushDisabled)
            return false;
        if (string.IsNullOrEmpty(details.NotificationId))
        {
            LoggingService.LogError("Tried to schedule notification with empty id");
            return false;
        }

        // Recorded before the lines below replace the keys by finished texts, since TranslateAnew
        // needs the keys. The due time is absolute: a delay of 600 at server time 1000 is stored
        // as 1600.
        Sent.Add(new()
        {
            Id = details.NotificationId,
            Timestamp = _timeManager.GetCurrentServerTimeLong() + details.Delay,
            TitleKey = details.ContentTitle ?? "",
            TextKey = details.ContentLine1 ?? "",
        });
        // This changes the caller's object. Build new details for each call, because a second pass
        // would record the translated texts as keys.
        details.ContentTitle = _localizationService.GetTranslation(details.ContentTitle ?? "");
        details.ContentLine1 = _localizationService.GetTranslation(details.ContentLine1 ?? "");
        _device.ScheduleLocalNotification(details);
        return true;
    }

    /// <inheritdoc cref="Leave"/>
    private bool TakeBack(string? id)
    {
        if (string.IsNullOrEmpty(id))
        {
            LoggingService.LogError("Tried to cancel notification with empty id");
            return false;
        }

        // The device is told even if the record knows no such id; the result speaks of the record
        // alone.
        _device.CancelLocalNotification(id);
        return Sent.RemoveAll(sent => sent.Id == id) > 0;
    }

    private void CancelWhere(Predicate<NotificationModel.NotificationDetails> isOver)
    {
        bool hasChanged = false;
        // FindAll returns a new list, so TakeBack may shorten the record during the loop. If an id
        // occurs twice, the first round removes both entries and the second changes nothing.
        foreach (var sent in Sent.FindAll(isOver))
            hasChanged |= TakeBack(sent.Id);
        if (hasChanged)
            Save();
    }

    /// <summary>Each start pushes the two reminders for absent players ahead, as soon as there are texts for them.</summary>
    private void ScheduleDefaultNotifications(LocalizationLoadedEvent loaded)
    {
        // The texts can be loaded again in the same run, and the reminders for absence should be
        // set just once per start.
        _messageBroker.Unsubscribe<LocalizationLoadedEvent>(ScheduleDefaultNotifications);
        Reschedule(GameNotifications.Absent2Days(), GameNotifications.Absent7Days());
    }

    /// <summary>The device holds finished texts, so a new language needs new reminders.</summary>
    private void TranslateAnew()
    {
        long now = _timeManager.GetCurrentServerTimeLong();
        // Entries that are due already are skipped, so they do not appear a second time. The
        // others keep their due time: one stored as 1600 gets a delay of 300 when it is now 1300.
        // FindAll also gives Reschedule a list that stays whole while the record changes.
        Reschedule(Sent.FindAll(sent => sent.TitleKey.Length > 0 && sent.Timestamp > now).Select(sent =>
            GameNotifications.Create(sent.Id, sent.TitleKey, sent.TextKey, (int)(sent.Timestamp - now))));
    }

    /// <summary>What one account waited for must not call the next; its own reminders follow with its models.</summary>
    private void OnLogin(PlayerCredentialsModel login)
    {
        var reminders = _modelCache.Get<NotificationModel>();
        if (login.PlayerId == 0 || login.PlayerId == reminders.PlayerId)
            return;

        // Read before the id is overwritten. A saved id of 0 means that no account was recorded
        // yet, so the reminders at hand are kept.
        bool isAnotherPlayer = reminders.PlayerId != 0;
        reminders.PlayerId = login.PlayerId;
        if (isAnotherPlayer)
            CancelWhere(sent => sent.Id is GameNotifications.JobFinishedId or GameNotifications.WaterRefilledId);
        // Needed even if CancelWhere found nothing to cancel and so did not save, because the
        // player id has changed.
        Save();
    }

    /// <summary>
    /// Clears the record too, so it does not list reminders for a device that has them switched
    /// off.
    /// </summary>
    private void OnDisabled(NotificationsDisabledReasons reasons) => CancelAllNotifications();

    private void OnReceived(string? id, string? userData) => _messageBroker.Pub(new NotificationReceivedEvent(id, userData));

    private void OnOpened(string? id, string? userData)
    {
        _device.BadgeNumber = 0;
        _messageBroker.Pub(new NotificationOpenedEvent(id, userData));
    }

    private void Save() => _configurationService.SaveJson(_modelCache.Get<NotificationModel>());
}
