/*
 * Install creates the service on a child object of its own, and the two application events then
 * drive its background state. Both events feed the same switch, so one departure can be reported
 * twice.
 */
using Com.QuillMoor.Core.Engine.Module;
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;

namespace Com.Quillmoor.Core.Engine.Notifications;

/// <summary>The module that owns the notifications service and tells it when the player leaves and returns.</summary>
public sealed class NotificationsModule()
    : AbsModule("notificationModuleVersion"), IApplicationPauseHandler, IApplicationFocusHandler
{
    private NotificationsService? _notificationsService;

    public INotificationsService NotificationsService =>
        _notificationsService ?? throw new InvalidOperationException("The notifications module is not installed.");

    public override void Install() =>
        _notificationsService = new NotificationsService(ModularityUtils.CreateModularityChild(nameof(NotificationsModule)));

    /// <summary>
    /// Ignored before Install, when there is no service yet.
    /// </summary>
    public void OnApplicationPause(bool pauseStatus) => _notificationsService?.SetAppIsInBackground(pauseStatus);

    /// <summary>
    /// Inverted, because gaining focus means being in the foreground.
    /// </summary>
    public void OnApplicationFocus(bool focusStatus) => _notificationsService?.SetAppIsInBackground(!focusStatus);
}
