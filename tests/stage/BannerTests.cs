/*
 * Publishes objective events and follows them through the NotificationManager to the banner on
 * screen. The constructor loads stage 3, opens the banner's screen and records each finished
 * animation, so _played shows which news came through and in what order. Tests let time pass by
 * frames or seconds, because news is first collected for a moment and then shown one at a time.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Msgs.GameStateManager;
using ORV.Objectives.Events;
using ORV.Objectives.Notifications;
using static ORV.Objectives.StageObjective.ObjectiveStatus;

namespace ORV.Tests.Stages;

/// <summary>How the news of objectives is collected and shown.</summary>
public sealed class BannerTests : IDisposable
{
    private readonly Rig _rig = new Rig().LogIn();
    private readonly List<ObjectiveCompleteAnimationFinished> _played;
    private readonly StageModel _stage;

    public BannerTests()
    {
        // The stage must be fetched before its model exists, and loaded before its objectives can
        // be news.
        _rig.Send(RequestMapping.mapStage(new() { id = 3 }));
        _stage = _rig.Models.Get<IslandModel>().GetStageModel(3)!;
        _rig.Broker.Pub(new StageLoadRequest(_stage, _stage.Definition));
        _rig.Open<ObjectiveNotification>(ScreenType.ObjectiveNotification);
        _played = _rig.Record<ObjectiveCompleteAnimationFinished>();
    }

    private NotificationManager Banners => _rig.Get<NotificationManager>();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void OfABurstOnlyTheMostTellingIsShownAndOneBannerAfterTheOther()
    {
        // Per objective one piece of news survives: the higher progress, 2 of 3, for objective 0,
        // and completion over progress for objective 1. Index 9 has no objective and leaves no
        // trace.
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(0, 2, 3));
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(0, 1, 3));
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(1, 1, 2));
        _rig.Broker.Pub(new ObjectiveCompleteEvent(1));
        _rig.Broker.Pub(new ObjectiveFailedEvent(2));
        _rig.Broker.Pub(new ObjectiveFailedEvent(9));
        // After 50 frames the burst is still being collected, so nothing has been passed on to
        // wait for its turn.
        _rig.Step(50);
        Assert.False(Banners.HasPending(1));

        // By frame 80 the first banner is visible and the others wait behind it.
        _rig.Step(30);
        var shown = Assert.Single(
            _rig.World.Scenes.FindComponents<ObjectiveNotification>(),
            banner => banner.RequireComponent<CanvasGroup>().Alpha > 0);
        Assert.Equal(
            ("Shake the palms", "2", "3"), (shown.NotificationText.Value, shown.ProgressCurrent.Value, shown.ProgressMax.Value));
        Assert.True(Banners.HasPending(1));

        _rig.Rest(TimeSpan.FromSeconds(15));
        Assert.Equal([new(0, Available), new(1, Successful), new(2, Failed)], _played);
    }

    /// <summary>It counts already, but the stage's map has no such line yet.</summary>
    [Fact]
    public void AnObjectiveBeforeItsTurnIsNewsOnlyOnceItIsMet()
    {
        // Progress on an objective that is not yet available stays silent, while its completion is
        // shown all the same.
        _stage.Objectives[0].Status = Unavailable;
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(0, 2, 3));
        _rig.Rest(TimeSpan.FromSeconds(5));
        Assert.Empty(_played);

        _rig.Broker.Pub(new ObjectiveCompleteEvent(0));
        _rig.Rest(TimeSpan.FromSeconds(5));
        Assert.Equal([new(0, Successful)], _played);
    }

    [Fact]
    public void NewsWaitsOutAPauseAndABattle()
    {
        _rig.Get<TimeManager>().PauseGame();
        _rig.Broker.Pub(new ObjectiveFailedEvent(0));
        _rig.Broker.Pub(new ObjectiveFailedEvent(1));
        _rig.Rest(TimeSpan.FromSeconds(5));
        Assert.Empty(_played);

        _rig.Get<TimeManager>().UnpauseGame();
        // Hiding the screen takes the place of a battle. The first failure still gets through, but
        // the second is held until the screen is shown again.
        _rig.Get<UiService>().Hide(ScreenType.ObjectiveNotification);
        _rig.Rest(TimeSpan.FromSeconds(5));
        Assert.Equal([new(0, Failed)], _played);

        _rig.Get<UiService>().Show(ScreenType.ObjectiveNotification);
        _rig.Rest(TimeSpan.FromSeconds(5));
        Assert.Equal([new(0, Failed), new(1, Failed)], _played);
    }

    [Fact]
    public void ABannerSpeaksTheLanguageThatThePlayerChangesTo()
    {
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(0, 2, 3));
        _rig.Broker.Pub(new ObjectiveProgressChangedEvent(1, 1, 2));
        _rig.Step(80);
        // Searched by status, since the first news is mere progress and its objective is still
        // Available.
        var banner = _rig.World.Scenes.FindComponents<ObjectiveNotification>().Find(banner => banner.Status == Available)!;
        Assert.Equal("Shake the palms", banner.NotificationText.Value);

        _rig.Get<LocalizationService>().SetLocale(Locale.de_DE);
        // The text on display changes at once, without waiting for the next banner.
        Assert.Equal("Schüttle die Palmen", banner.NotificationText.Value);

        // The same banner object is used again for objective 1 and must keep to the new language.
        _rig.StepUntil(() => banner.ObjectiveIndex == 1);
        Assert.Equal("Besiege alle Gegner", banner.NotificationText.Value);
    }

    [Fact]
    public void NothingIsLeftOverForTheNextStage()
    {
        _rig.Broker.Pub(new ObjectiveFailedEvent(0));

        // Loading a stage, even the same one, throws away news that was collected but not yet
        // shown.
        _rig.Broker.Pub(new StageLoadRequest(_stage, _stage.Definition));
        _rig.Rest(TimeSpan.FromSeconds(5));

        Assert.Empty(_played);
    }
}
