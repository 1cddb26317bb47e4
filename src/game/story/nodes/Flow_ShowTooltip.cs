namespace ORV.Flow;

/// <summary>Shows a speech bubble, and goes on as soon as any bubble closes, even if its host is off.</summary>
public sealed class Flow_ShowTooltip : LatentNode
{
    public const float DefaultInputDelay = 0.5f;

    private TooltipView.TooltipViewData? _unsaid;

    public Flow_ShowTooltip() => TooltipClosed = Own(new FlowOutput());

    public FlowOutput TooltipClosed { get; }

    internal override bool IsPolledInArmingPass => false;

    /// <summary>
    /// Words wait until those before them can have been read. A scene keeps its own time: its words come at once, all others
    /// after it.
    /// </summary>
    public Flow_ShowTooltip In(
        FlowGraph graph, string title, [Names(NameKind.TextKey)] string description, Vector2 position, Transform? target,
        float inputDelay = DefaultInputDelay, float autoCloseDelay = 0)
    {
        Arm(graph);
        _unsaid = new TooltipView.TooltipViewData
        {
            Title = title.Length == 0 ? "" : Game.LocalizationService.GetTranslation(title),
            Description = Game.LocalizationService.GetTranslation(description),
            Position = position,
            Target = target,
            InputDelay = inputDelay,
            CloseDelay = autoCloseDelay,
        };
        if (Game.IsStoryInControl || !TooltipView.WouldInterrupt(Game.UiService, _unsaid))
            Speak();
        return this;
    }

    /// <summary>
    /// A battle hides a bubble without a word; the story goes on when the player is back, unless the bubble is back, too.
    /// </summary>
    protected internal override void DoInterpolation()
    {
        if (Game.StateMachine.IsInTransition)
            return;

        if (_unsaid is not null)
        {
            if (!Game.IsStoryInControl && !TooltipView.WouldInterrupt(Game.UiService, _unsaid))
                Speak();
        }
        else if (!Game.UiService.IsVisible(ScreenType.Tooltip) && !Game.UiService.IsLoading(ScreenType.Tooltip))
        {
            Finish(TooltipClosed);
        }
    }

    protected override void Release() => Game.MessageBroker.Unsubscribe<Signals.TooltipClosed>(OnClosed);

    private void Speak()
    {
        Game.UiService.Show(ScreenType.Tooltip, _unsaid);
        Game.MessageBroker.Sub<Signals.TooltipClosed>(OnClosed);
        _unsaid = null;
    }

    private void OnClosed(Signals.TooltipClosed message) => Finish(TooltipClosed);
}
