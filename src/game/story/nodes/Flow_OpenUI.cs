/*
 * Asks for a screen in In, then checks at each poll whether it is loaded; one that is loaded
 * already is handed over at the first poll.
 */
namespace ORV.Flow;

/// <summary>Shows a screen, and gives its object once it is loaded.</summary>
public sealed class Flow_OpenUI : LatentNode
{
    private ScreenType _screenType;

    public Flow_OpenUI() => ElementLoadedEvent = Own(new FlowOutput<GameObject>());

    public FlowOutput<GameObject> ElementLoadedEvent { get; }

    public Flow_OpenUI In(FlowGraph graph, ScreenType screenType)
    {
        Arm(graph);
        Game.UiService.Show(_screenType = screenType);
        return this;
    }

    protected internal override void DoInterpolation()
    {
        if (!Game.UiService.IsLoaded(_screenType))
            return;

        // Stops waiting before the event is raised, so whatever it sets off finds the node idle.
        Disarm();
        ElementLoadedEvent.Raise(Game.UiService.GetLoadedUiLayout(_screenType)!.GameObject);
    }
}
