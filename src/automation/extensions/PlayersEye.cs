using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;
using ORV.Networking;

namespace UIAutomation.Engine3d.ext;

/// <summary>
/// Tells what a person knows at a glance and no element tree shows: whether the game has settled, and what lies in front.
/// </summary>
public static class PlayersEye
{
    /// <summary>A word of its own, because the empty answer is also that to an unknown question.</summary>
    public const string AtRest = "at rest";

    private static World World => World.Current;

    private static Container? Services =>
        World.Scenes.FindComponents<BasicInstaller>() is [var installer] ? installer.GetDiContainer() : null;

    /// <summary>None for a question that is not one of these.</summary>
    public static string? Answer(string[] settings) => settings switch
    {
        ["busy_with"] => BusyWith(),
        ["widget_at", var x, var y] => WidgetAt(new Vector2(Wire.ReadFloat(x), Wire.ReadFloat(y))),
        ["marker_of", var stage] => StageGuide.FindMarker(Wire.ReadInt(stage)),
        ["places"] => new StageGuide(Services!).ListPlaces(),
        ["way_to", var goal] => new StageGuide(Services!).FindWayTo(goal),
        ["asked_for"] => Services is { } services ? new ScriptGuide(services).FindWhatIsAsked() : ScriptGuide.Nothing,
        _ => null,
    };

    private static string BusyWith()
    {
        if (Services is not { } services)
            return "starting";
        if (services.Resolve<StateMachine>() is { CurrentState: null } or { IsInTransition: true })
            return "loading a state";
        if (!services.Resolve<INetworkClient>().IsIdle)
            return "waiting for the server";
        return World.IsAtRest ? AtRest : "moving";
    }

    /// <summary>The path of the widget that a finger would meet there; empty if it would reach the world.</summary>
    private static string WidgetAt(Vector2 point) => World.Widgets.HitTest(point).OrNull()?.Transform.Path ?? "";
}
