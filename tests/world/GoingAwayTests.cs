using static ORV.Tests.Element;

namespace ORV.Tests.Map;

/// <summary>The window can be minimised at any moment.</summary>
public sealed class GoingAwayTests
{
    [Fact]
    public void AStageThatLoadsMeanwhileWaitsBehindThePausePopup()
    {
        using var rig = new Rig().KeepsThePeace().Start();
        rig.Broker.Sub<SystemService.LoadingProgressMessage>(GoAwayAndComeBack);

        rig.EntersStage(3);

        Assert.Equal((0, true), (rig.World.Clock.TimeScale, TimeManager.IsPaused));
        rig.Taps(Widget("Pause", "resume_btn"));
        Assert.Equal((1, false), (rig.World.Clock.TimeScale, TimeManager.IsPaused));

        void GoAwayAndComeBack(SystemService.LoadingProgressMessage progress)
        {
            rig.Broker.Unsubscribe<SystemService.LoadingProgressMessage>(GoAwayAndComeBack);
            rig.World.Application.SetPaused(true);
            rig.World.Application.SetPaused(false);
        }
    }
}
