/*
 * Points the player at something, narrows what can be clicked, and keeps a way to undo both.
 * Showing a hint opens mask and pointer with the same data; restricting then adds widgets to the
 * mask, which must be loaded by that time. Both take Hold.Clicks, whose action is the hiding
 * node's In; that one hides the screens, clears the restrictions and forgets the hold.
 */
using static ORV.Flow.FlowHolds;

namespace ORV.Flow;

/// <summary>Shows the hand or the ring with the mask, in place of those that were shown.</summary>
public static class Flow_ShowClickHint
{
    public static void In(
        FlowGraph graph, Vector3 position, Transform? followTarget, bool positionInWorld, float rotation = 0,
        bool restrictInteraction = false, bool hideScreenMask = false, bool useRingPointer = false)
    {
        var data = new TutorialClickHintView.ScreenData
        {
            Position = position,
            FollowTarget = followTarget,
            PositionInWorld = positionInWorld,
            Rotation = rotation,
            IsRestrictingInteraction = restrictInteraction,
            HideScreenMask = hideScreenMask,
            UseRingPointer = useRingPointer,
        };
        graph.Game.UiService.Show(ScreenType.TutorialScreenMask, data);
        graph.Game.UiService.Show(ScreenType.TutorialClickHint, data);
        Flow_HideClickHint.Owe(graph);
    }
}

/// <summary>Takes hand and mask away, and lets all clicks through again.</summary>
public static class Flow_HideClickHint
{
    public static void In(FlowGraph graph)
    {
        var ui = graph.Game.UiService;
        foreach (var screen in (ReadOnlySpan<ScreenType>)[ScreenType.TutorialClickHint, ScreenType.TutorialScreenMask])
        {
            // A screen that is still loading is hidden too, so that it does not turn up after the
            // hint was taken away.
            if (ui.IsLoaded(screen) || ui.IsLoading(screen))
                ui.Hide(screen);
        }

        // Without a loaded mask there is nothing to clear, but the hold is forgotten all the same.
        FindMask(graph)?.MaskedGraphicRaycaster.ClearClickRestrictions();
        graph.Holds.Forget(Hold.Clicks);
    }

    internal static void Owe(FlowGraph graph) => graph.Holds.Take(Hold.Clicks, () => In(graph));

    internal static TutorialScreenMaskView? FindMask(FlowGraph graph) =>
        graph.Game.UiService.IsLoaded(ScreenType.TutorialScreenMask)
            ? graph.Game.UiService.GetLoadedBaseView<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)
            : null;
}

/// <summary>Adds a widget to those that the mask lets the player click. Does nothing before a hint has loaded the mask.</summary>
public static class Flow_RestrictScreenInteraction
{
    public static void In(FlowGraph graph, bool clearCurrentRestrictions, GameObject? uiReference)
    {
        if (Flow_HideClickHint.FindMask(graph) is not { } mask)
            return;

        if (!mask.MaskedGraphicRaycaster.Exists())
        {
            LoggingService.LogError("Cannot restrict screen, Masked Raycaster is missing!");
            return;
        }

        // Clearing comes before the check for a widget, so true with a null uiReference only lifts
        // the restrictions and takes no hold.
        if (clearCurrentRestrictions)
            mask.ClearScreenRestriction();
        if (!uiReference.Exists())
            return;

        mask.EnableScreenRestriction(uiReference.Transform);
        Flow_HideClickHint.Owe(graph);
    }
}
