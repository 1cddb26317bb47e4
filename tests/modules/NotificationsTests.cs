/*
 * Checks the notifications service from scheduling to opening, with the desktop plugin in place of
 * a native one and a fake clock. Install sets up the module and records the service's events as
 * strings in _events, which the tests compare in order. Time has two sides here: the calendar
 * decides when a notification is due, and a world step lets the service act on it. Messages from
 * the native side are imitated by sending them to the module's game object.
 */
using Com.Quillmoor.Core.Engine.Notifications;
using Com.Quillmoor.Core.Engine.Notifications.Native;
using Com.Quillmoor.Core.Engine.Plugins;
using Com.Quillmoor.Core.Notifications;
using Com.QuillMoor.Core.Engine.Module;
using Microsoft.Extensions.Time.Testing;

namespace Modules.Tests;

public sealed class NotificationsTests : WorldTest
{
    private readonly List<string> _events = [];
    private readonly FakeTimeProvider _calendar = new();

    /// <summary>
    /// The world is not kept, as the tests reach it through the static members of World. It is
    /// built by hand to pass in the fake calendar.
    /// </summary>
    public NotificationsTests() =>
        _ = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot(), Calendar = _calendar });

    private static GameObject Receiver => GameObject.Find(nameof(NotificationsModule))!;

    private static List<NotificationNote> Notes => World.Scenes.FindComponents<NotificationNote>();

    public override void Dispose()
    {
        // The table of plugin classes is static, and one test removes this entry. Without putting
        // it back, later tests would run without the plugin.
        NativePlugins.Classes[DesktopNotifications.StandsInFor] = typeof(DesktopNotifications);
        base.Dispose();
    }

    [Fact]
    public void ANotificationFiresOnceAtItsLatestTimeUnlessItWasCancelled()
    {
        var service = Install();
        // Scheduled before the service is enabled, so it is dropped and never fires.
        service.ScheduleLocalNotification(Details("too early", 1));
        service.EnableLocalOnly();
        service.ScheduleLocalNotification(Details("water", 1));
        // The same id replaces the earlier time: nothing may fire after 2 seconds, and exactly one
        // event after 5.
        service.ScheduleLocalNotification(Details("water", 3));
        service.ScheduleLocalNotification(Details("job", 1));
        service.CancelLocalNotification("job");

        Pass(2);
        // The space at the end belongs to the expected text, because local-only enabling passes an
        // empty token.
        Assert.Equal(["enabled "], _events);
        Pass(3);
        Assert.Equal(["enabled ", "received water data"], _events);
        Assert.Empty(Notes);
    }

    [Fact]
    public void WhatFallsDueWhilePlayerAndMachineSleepWaitsAsANoteThatCanBeOpened()
    {
        var service = Install();
        service.EnableLocalOnly();
        service.ScheduleLocalNotification(Details("water", 1));
        World.Application.SetFocus(false);
        Step();
        // Eight hours pass without a single step, as on a sleeping machine. The notification was
        // due after one second and must still turn up once, as a note.
        _calendar.Advance(TimeSpan.FromHours(8));
        Step();
        World.Application.SetFocus(true);
        Step(2);

        var note = Assert.Single(Notes);
        Assert.Equal("About water", note.Title.Value);
        World.Input.Tap(note.Title.RectTransform.ScreenRect.Center);
        Step(3);

        Assert.Empty(Notes);
        Assert.Equal(["enabled ", "opened water data"], _events);
        Assert.Equal("water", service.OpenedFromNotification?.notification_id);
        // Pausing ends the visit that the notification started, so the opened notification is
        // forgotten.
        World.Application.SetPaused(true);
        Assert.Null(service.OpenedFromNotification);
    }

    [Fact]
    public void PushWithoutASenderDisablesTheServiceForGood()
    {
        var service = Install();
        service.Enable();
        // After the failed push registration, even the local-only mode is refused with the same
        // reasons.
        service.EnableLocalOnly();

        Assert.Equal(["disabled FailToRegister, NoSenderIdRegistered", "disabled FailToRegister, NoSenderIdRegistered"], _events);
    }

    [Fact]
    public void PushWaitsForItsTokenAndAFailureEndsIt()
    {
        var push = NotificationsModuleSettings.Instance!;
        // All three settings are filled in before Enable, since a missing sender id would disable
        // the service at once.
        push.SenderId = push.ApiKey = push.AppId = "set";
        Install().Enable();
        Assert.Empty(_events);

        // Send delivers the token immediately. The failure is not sent by the test but comes with
        // the next step, and it disables a service that was already enabled.
        NativeMessages.Send(Receiver, NotificationExposedApi.RegisterForNotificationsSucceed, "token");
        Step();

        Assert.Equal(["enabled token", "disabled FailToRegister, NativeError"], _events);
    }

    [Fact]
    public void AWithdrawnPermissionDisablesTheService()
    {
        Install().EnableLocalOnly();

        // The message is a list of name:value pairs split by "||". The settings event comes first,
        // then the loss of the local permission disables the service.
        NativeMessages.Send(Receiver, NotificationExposedApi.PermissionForNotificationsReceived, "local:false||badge:true");

        Assert.Equal(["enabled ", "settings False True", "disabled PermissionDenied"], _events);
    }

    [Fact]
    public void AnUnreadableMessageIsLoggedAndRaisesNothing()
    {
        Install();

        NativeMessages.Send(Receiver, NotificationExposedApi.AppOpenFromNotifications, "{ broken");

        Assert.Single(TakeErrors());
        Assert.Empty(_events);
    }

    [Fact]
    public void WithoutThePluginTheServiceIsEnabledAndCallsOnlyLog()
    {
        // Has to happen before Install, where the plugin is looked up.
        NativePlugins.Classes.Remove(DesktopNotifications.StandsInFor);
        var service = Install();
        Assert.StartsWith("Android Notifications plugin not found: ", TakeErrors()[0]);

        service.EnableLocalOnly();
        service.ScheduleLocalNotification(Details("water", 1));

        // TakeErrors above emptied the list, so this single error belongs to the scheduling call
        // and enabling logged none.
        Assert.StartsWith("ScheduleLocalNotification : AndroidObject is null", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void ADateDecidesTheDelayUntilADelayIsWritten()
    {
        // Initializers run in written order, so the date comes after the 5 and wins. The fake
        // clock stands still, which makes the delay exactly -100.
        var details = new LocalNotificationDetails { Delay = 5, UtcDate = _calendar.GetUtcNow().UtcDateTime.AddSeconds(-100) };
        Assert.Equal(-100, details.Delay);

        details.Delay = 7;
        Assert.Equal(7, details.Delay);
    }

    /// <summary>
    /// Showing in the foreground is off, so a due notification raises the received event instead of
    /// a note while the player has focus.
    /// </summary>
    private static LocalNotificationDetails Details(string id, int delay) => new()
    {
        NotificationId = id,
        Delay = delay,
        UserData = "data",
        ContentTitle = $"About {id}",
        AndroidShowNotificationWhileInForeground = false,
    };

    /// <summary>
    /// Moves calendar and world together one second at a time, calendar first, so each step sees
    /// the new time and no due moment is jumped over.
    /// </summary>
    private void Pass(int seconds)
    {
        for (int second = 0; second < seconds; second++)
        {
            _calendar.Advance(TimeSpan.FromSeconds(1));
            Step(seconds: 1);
        }
    }

    private INotificationsService Install()
    {
        var service = Modularity.Instance.Install<NotificationsModule>().NotificationsService;
        Modularity.Instance.Initialize();
        // Subscribing follows Initialize, so events raised during it would not be recorded.
        service.OnSystemEnabled += (_, token) => _events.Add($"enabled {token}");
        service.OnSystemDisabled += reasons => _events.Add($"disabled {reasons}");
        service.OnDeviceSettingsUpdated += settings => _events.Add($"settings {settings.LocalNotifications} {settings.Badge}");
        service.OnNotificationReceivedInForeground += (id, userData) => _events.Add($"received {id} {userData}");
        service.OnOpenFromNotification += (id, userData) => _events.Add($"opened {id} {userData}");
        return service;
    }
}
