namespace ORV.Flow;

/// <summary>Shows the first gate on the map, and then sends the player home to the errands.</summary>
public sealed class Trigger_Tutorial_IslandmapErrands : Lesson
{
    private const int FirstGate = 164;
    private const int Camp = 1;

    public Texture DidaruraTexture = null!;

    private readonly Flow_ShowIslandmapClickHint _pan = new();

    protected override void Wire()
    {
        OnGraphEnabled(Teach);
        WhenStarted(ComeAgainIfLeft);
    }

    protected override async FlowRun Teach()
    {
        var atGate = PanTo(FirstGate);
        Track("01 - Errand tutorial stared");
        await atGate;
        Flow_HideAllScreensAndPopups.In();
        await Say("SpeechDidarura.TTErrandsWorldMap001_NewPlace", DidaruraTexture, closeOnMouseDown: true);

        // One watch to the end: the click that closes the dialog may close the popup with it.
        var popup = Watch(ScreenType.CoopChallengeInfoPopup);
        await popup.Opened;
        Track("02 - Stage Info Popup opened");
        HidePointer();
        await Say("SpeechDidarura.TTErrandsWorldMap002_MoreCoop", DidaruraTexture);
        PointAt(await Need("StageInfoPopupClose", timeOut: 1), restrict: true, ring: true, hideMask: true);
        await popup.Closed;
        Track("03 - Didarura talked and stageinfo is closed again");

        await PanTo(Camp);
        Track("04 - Camera pan to camp finished");
        Track("05 - Errand Worldmap Tutorial finished");
        ExitTriggerTutorial();
        Flow_HideAllScreensAndPopups.In();
    }

    /// <summary>Whoever is on her way into a stage would be held there by a locked map.</summary>
    private FlowOutput PanTo(int stageId)
    {
        if (World.Scenes.FindComponents<IslandMapView>().Exists(static map => map.CinematicMode))
            throw new DeadEndException("the player is on her way into a stage.");

        var arrival = PointAtStage(stageId, node: _pan);
        Flow_HideAllScreensAndPopups.In();
        return arrival;
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_IslandmapErrands"/>.</summary>
public sealed class Trigger_Tutorial_IslandmapErrands_Component : FlowHost<Trigger_Tutorial_IslandmapErrands>;
