/*
 * Pauses and resumes the application at two awkward moments, while a stage loads and while one is
 * being left, and then checks the clock's time scale. The first must end in a pause that the
 * player lifts, the second in a map that runs on.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Map;

/// <summary>The window can be minimised at any moment.</summary>
public sealed class GoingAwayTests
{
    [Fact]
    public void AStageThatLoadsMeanwhileWaitsBehindThePausePopup()
    {
        using var rig = new Rig().KeepsThePeace().Start();
        rig.Broker.Sub<SystemService.LoadingProgressMessage>(OnFirstProgress);

        rig.EntersStage(3);

        Assert.Equal((0, true), (rig.World.Clock.TimeScale, TimeManager.IsPaused));
        rig.Taps(Widget("Pause", "resume_btn"));
        Assert.Equal((1, false), (rig.World.Clock.TimeScale, TimeManager.IsPaused));

        // Unsubscribing before the pause makes this happen once, on the first progress message,
        // while the stage is still loading.
        void OnFirstProgress(SystemService.LoadingProgressMessage progress)
        {
            rig.Broker.Unsubscribe<SystemService.LoadingProgressMessage>(OnFirstProgress);
            GoesAwayAndComesBack(rig);
        }
    }

    [Fact]
    public void NothingIsPausedOnTheWayOutOfAStage()
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(3);
        rig.Get<StageService>().CancelStage();
        // The stage is already given up here, but the map has not yet been waited for; that comes
        // with Sees below.
        rig.PlayUntil(() => rig.Get<StageService>().GetCurrentStage() is null);
        rig.Step();

        GoesAwayAndComesBack(rig);

        rig.Sees(OnTheMap.Water);
        Assert.Equal(1, rig.World.Clock.TimeScale);
    }

    private static void GoesAwayAndComesBack(Rig rig)
    {
        // No frame runs between the two calls, so the game must react to the calls themselves.
        rig.World.Application.SetPaused(true);
        rig.World.Application.SetPaused(false);
    }
}
