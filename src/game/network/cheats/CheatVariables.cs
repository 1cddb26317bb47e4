/*
 * Turns configuration flags into console switches that read and write the cached model at the
 * moment of use.
 */
namespace ORV.Services;

/// <summary>The console's switches, each bound to a member of the game's configuration.</summary>
public sealed class CheatVariables(ModelCache modelCache, ORVMessageBroker broker)
{
    public ConsoleVariable IsFpsEnabled => new("Enable FPS", () => Game.ShowFPS, Publishing(isOn => Game.ShowFPS = isOn));

    public ConsoleVariable IsErrorPopupEnabled =>
        new("Show Error Popups", () => Game.DebugEnabled, isOn => Game.DebugEnabled = isOn);

    public ConsoleVariable ShowDisableCamera => new(
        "Show Disable Camera Button in HUD",
        () => Game.ShowDisableCamButton,
        Publishing(isOn => Game.ShowDisableCamButton = isOn));

    private GameConfigurationModel Game => modelCache.Get<GameConfigurationModel>();

    /// <summary>
    /// Combined delegates run in order, so the flag is written before the model goes out; reversed,
    /// subscribers such as DebugWidget would read the old value.
    /// </summary>
    private Action<bool> Publishing(Action<bool> set) => set + (_ => broker.Pub(Game));
}
