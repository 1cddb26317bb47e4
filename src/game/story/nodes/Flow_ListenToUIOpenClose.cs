namespace ORV.Flow;

/// <summary>
/// Sees a screen open, if it is not open already, and then close. It looks away while the pause popup is up, or a question that
/// holds time: what they cover comes back.
/// </summary>
public sealed class Flow_ListenToUIOpenClose : LatentNode
{
    private ScreenType _screenType;
    private bool _wasOpenWhenArmed;

    public Flow_ListenToUIOpenClose() => (Opened, Closed) = (Own(new FlowOutput()), Own(new FlowOutput()));

    public FlowOutput Opened { get; }

    /// <summary>A screen that another covers counts as closed.</summary>
    public FlowOutput Closed { get; }

    private bool IsHeldUp =>
        Game.UiService.IsVisible(ScreenType.Pause) || Graph.World.Clock.GetFactor(TimeFactors.Question) == 0;

    internal override bool IsPolledInArmingPass => false;

    public Flow_ListenToUIOpenClose In(FlowGraph graph, ScreenType screenType)
    {
        Arm(graph);
        (_screenType, _wasOpenWhenArmed) = (screenType, Game.UiService.IsVisible(screenType));
        return this;
    }

    protected internal override void DoInterpolation()
    {
        // A quick hand closes a screen in the very frame in which the script begins to watch it.
        bool isOpen = Game.UiService.IsVisible(_screenType) || (_wasOpenWhenArmed && !Opened.IsCompleted);
        if (IsHeldUp || isOpen == Opened.IsCompleted)
            return;

        if (Opened.IsCompleted)
            Finish(Closed);
        else
            Opened.Raise();
    }
}
