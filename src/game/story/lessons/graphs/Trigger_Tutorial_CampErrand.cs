/*
 * Leads the player past two waypoints to the errands building, has her open the errands screen
 * there, and closes with a last line. Teach is a single strand that moves on when a dialog ends, a
 * screen opens or the player comes near, while KeepTheNewsAway runs beside it.
 */
namespace ORV.Flow;

/// <summary>Leads through the camp to the friend who has errands.</summary>
public sealed class Trigger_Tutorial_CampErrand : CampLesson
{
    private static readonly Vector2 TopRight = new(0.8f, 0.8f);

    protected override async FlowRun Teach()
    {
        Log.Info("-----> CampErrand tutorial started");
        Track("06 - Player started camp errand tutorial");
        var firstWaypoint = await Need("TutorialErrandCamp_ClickHint001", timeOut: 2);
        // Not awaited, or the lesson would stand still until a news popup happened to open.
        _ = KeepTheNewsAway();
        var secondWaypoint = await Need("TutorialErrandCamp_ClickHint002", timeOut: 2);
        var building = await Need("CampErrandBuilding", timeOut: 2);
        PointAtWorld(firstWaypoint);
        await Say("SpeechDidarura.TTErrandsCamp001_HelpFriend", DidaruraImage, InputDelay, bubbleAt: TopRight);
        Track("07 - Started guiding player to errands");
        await PlayerNear(PositionOf(firstWaypoint), 1.2f);
        PointAtWorld(secondWaypoint);
        Track("08 - Player is on the way to errands");
        await PlayerNear(building);
        Track("09 - Player is at building");

        var button = NeedChild(await Need("BuildBuildButton", timeOut: 2), "friend_errands_btn");
        await HaveOpened(ScreenType.FriendErrands, button, "10 - Clickhint shows on errands button");
        HidePointer();
        await Say("SpeechDidarura.TTErrandsCamp002_DeliverGoods", DidaruraImage, InputDelay);
        ExitTriggerTutorial();
        Track("11 - Errand tutorial completed");
        ControlsOn();
    }

    /// <summary>
    /// Serves one popup: after the first opening it hides all screens and popups and the strand
    /// ends.
    /// </summary>
    private async FlowRun KeepTheNewsAway()
    {
        await Watch(ScreenType.NewsFeedPopup).Opened;
        Flow_HideAllScreensAndPopups.In();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_CampErrand"/>.</summary>
public sealed class Trigger_Tutorial_CampErrand_Component : FlowHost<Trigger_Tutorial_CampErrand>;
