namespace ORV.Flow;

/// <summary>Shows a speech bubble, and goes on as soon as any bubble closes, even if its host is off.</summary>
public sealed class Flow_ShowTooltip : LatentNode
{
    public const float DefaultInputDelay = 0.5f;

    private string _description = "";
    private bool _hasVanished;

    public Flow_ShowTooltip() => TooltipClosed = Own(new FlowOutput());

    public FlowOutput TooltipClosed { get; }

    internal override bool IsPolledInArmingPass => false;

    public Flow_ShowTooltip In(
        FlowGraph graph, string title, [Names(NameKind.TextKey)] string description, Vector2 position, Transform? target,
        float inputDelay = DefaultInputDelay, float autoCloseDelay = 0)
    {
        Arm(graph);
        (_description, _hasVanished) = (description, false);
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

    /// <summary>A battle hides a bubble without a word. The next one ends the wait, but the player must get that far.</summary>
    protected internal override void DoInterpolation()
    {
        if (_hasVanished || Game.UiService.IsVisible(ScreenType.Tooltip) || Game.UiService.IsLoading(ScreenType.Tooltip))
            return;

        _hasVanished = true;
        if (TooltipClosed.Parked is not { } strand || Graph.Holds.IsEmpty)
            return;

        Log.Warning($"{strand} waits for the bubble '{_description}', which has gone without being closed.");
        Graph.Holds.GiveBack();
    }

    protected override void Release() => Game.MessageBroker.Unsubscribe<Signals.TooltipClosed>(OnClosed);

    private void OnClosed(Signals.TooltipClosed message) => Finish(TooltipClosed);
}
