namespace ORV.Flow;

/// <summary>The first look at the map of a stage.</summary>
public sealed class Trigger_Tutorial_Minimap : ParrotLesson
{
    protected override async FlowRun Teach()
    {
        // On a slow machine she may have looked and gone on before the lesson has loaded.
        if (!Game.UiService.IsVisible(ScreenType.MiniMapPopup))
            throw new DeadEndException("she has closed the map.");

        // The click that ends a hint also reaches what lies under it, and this would ask whether to leave.
        Withhold(Game.GetReference("MiniMapExitButton"));
        PointAt(await Need("MiniMapMap", timeOut: 2));
        await Say("SpeechDidarura.TTMinimap001_ThisIsTheMap", DidaruraImage, inputDelay: 1);
        PointAt(await Need("MiniMapObjectives", timeOut: 3));
        await Say("SpeechDidarura.TTMinimap002_CheckObjectives", DidaruraImage);
        PointAt(await Need("MiniMapExitButton", timeOut: 3));
        HidePointer();
        ExitTriggerTutorial();
    }
}

/// <summary>Carries <see cref="Trigger_Tutorial_Minimap"/>.</summary>
public sealed class Trigger_Tutorial_Minimap_Component : FlowHost<Trigger_Tutorial_Minimap>;
