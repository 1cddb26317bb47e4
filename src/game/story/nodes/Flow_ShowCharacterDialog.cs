namespace ORV.Flow;

/// <summary>Lets a character speak in the dialog, and goes on inside the click that closes it.</summary>
public sealed class Flow_ShowCharacterDialog : LatentNode
{
    private string _firstMessage = "";

    public Flow_ShowCharacterDialog() => OnScreenClosed = Own(new FlowOutput());

    public FlowOutput OnScreenClosed { get; }

    internal override bool IsPolledInArmingPass => false;

    /// <summary>There is one dialog: whichever strand of the graph waited for the one before never goes on.</summary>
    public Flow_ShowCharacterDialog In(FlowGraph graph, CharacterDialogView.CharacterDialogData dialog)
    {
        foreach (var replaced in graph.Waits.Nodes.OfType<Flow_ShowCharacterDialog>().ToList())
            replaced.Stop();
        Arm(graph);
        _firstMessage = dialog.Messages.FirstOrDefault() ?? "";
        Game.UiService.Show(ScreenType.CharacterDialog, dialog with { CloseCallback = () => Finish(OnScreenClosed) });
        return this;
    }

    protected internal override void DoInterpolation()
    {
        if (!Game.UiService.IsVisible(ScreenType.CharacterDialog) && !Game.UiService.IsLoading(ScreenType.CharacterDialog))
            EndInDeadEnd($"the dialog '{_firstMessage}' has gone without being closed.");
    }
}
