namespace ORV.Flow;

/// <summary>Shows a speech bubble, and goes on as soon as any bubble closes, even if its host is off.</summary>
public sealed class Flow_ShowTooltip : LatentNode
{
    public const float DefaultInputDelay = 0.5f;

    public Flow_ShowTooltip() => TooltipClosed = Own(new FlowOutput());

    public FlowOutput TooltipClosed { get; }

    internal override bool IsPolledInArmingPass => false;

    public Flow_ShowTooltip In(
        FlowGraph graph, string title, [Names(NameKind.TextKey)] string description, Vector2 position, Transform? target,
        float inputDelay = DefaultInputDelay, float autoCloseDelay = 0)
    {
        Arm(graph);
        Game.UiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Title = title.Length == 0 ? "" : Game.LocalizationService.GetTranslation(title),
            Description = Game.LocalizationService.GetTranslation(description),
            Position = position,
            Target = target,
            InputDelay = inputDelay,
            CloseDelay = autoCloseDelay,
        });
        Game.MessageBroker.Sub<Signals.TooltipClosed>(OnClosed);
        return this;
    }

    /// <summary>
    /// A battle hides a bubble without a word; the story goes on when the player is back, unless the bubble is back, too.
    /// </summary>
    protected internal override void DoInterpolation()
    {
        if (!Game.StateMachine.IsInTransition
            && !Game.UiService.IsVisible(ScreenType.Tooltip) && !Game.UiService.IsLoading(ScreenType.Tooltip))
        {
            Finish(TooltipClosed);
        }
    }

    protected override void Release() => Game.MessageBroker.Unsubscribe<Signals.TooltipClosed>(OnClosed);

    private void OnClosed(Signals.TooltipClosed message) => Finish(TooltipClosed);
}
