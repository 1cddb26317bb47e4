using Com.Quillmoor.Core.Engine.Notifications.Native;
using static ORV.Services.SystemService;

namespace ORV.Samples;

/// <summary>The start screen, which is part of the first scene.</summary>
public sealed class StartSample() : ScreenSample(ScreenType.None)
{
    public void HalfWay()
    {
        var template = World.Current.Resources.Load<GameObject>("templates/ui/start_screen")!;
        var view = Get<InstantiationService>().InstantiatePrefab(template).RequireComponent<StartScreenView>();
        view.ShowProgress(LoadingState.LoadGameState, 5, 8);
        view.CurrentOperationDetail.Value = "Check network config";
    }
}

/// <summary>The loading screen.</summary>
public sealed class LoadingSample() : ScreenSample(ScreenType.Loading)
{
    public IEnumerator<Wait> HalfWay()
    {
        yield return Shown();
        Broker.Pub(new LoadingProgressMessage("Begging your phone to spit out the UI resources", 0.44f));
    }
}

/// <summary>The fade between two game states.</summary>
public sealed class LoadingTransitionSample() : ScreenSample(ScreenType.LoadingTransition)
{
    public void Covering() => Show(new LoadingTransitionView.ScreenData(FadeInCallback: null));
}

/// <summary>The wait for the server.</summary>
public sealed class SpinnerSample() : ScreenSample(ScreenType.Spinner)
{
    public void Waiting() => Show();
}

/// <summary>A reminder that has fallen due while the player was away.</summary>
public sealed class NotificationSample() : ScreenSample(ScreenType.None)
{
    public void WaterRefilled() => NotificationNote.Show(
        new GameObject("Reminders").Transform, Translate("Notification.Water"), Translate("Notification.WaterRefilled"));
}
