namespace ORV.Flow;

/// <summary>A lesson that leads the player to buildings of the camp.</summary>
public abstract class CampLesson : ParrotLesson
{
    protected const float InputDelay = 0.8f;

    private const float SecondsForAButtonToShow = 1;

    /// <summary>Holds the player at a building until its button has opened the screen.</summary>
    protected async FlowRun HaveOpened(ScreenType screen, GameObject button, string? step = null)
    {
        PointAt(button, restrict: true, ring: true);
        if (step is not null)
            Track(step);
        StopPlayer();
        ControlsOff();
        var watch = Watch(screen);
        _ = LetGoUnlessShown(button, watch.Opened);
        await watch.Opened;
    }

    /// <summary>A building that is locked or not built does not offer the button.</summary>
    private async FlowRun LetGoUnlessShown(GameObject button, FlowOutput opened)
    {
        await Delay(SecondsForAButtonToShow);
        if (!opened.IsCompleted && button.OrNull() is not { ActiveInHierarchy: true })
            throw new DeadEndException($"the button '{button.Name}' does not show.");
    }
}
