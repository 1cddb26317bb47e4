namespace ORV.UI;

/// <summary>The layers of the user interface, from back to front.</summary>
public enum UiLayer
{
    /// <summary>Its open elements are remembered, so that a game state can bring them back.</summary>
    HudLayer,

    /// <summary>One screen at a time; the game is paused.</summary>
    ScreenLayer,

    /// <summary>One popup at a time; the game is paused.</summary>
    PopupLayer,
    OverlayLayer,
    SystemLayer,
}
