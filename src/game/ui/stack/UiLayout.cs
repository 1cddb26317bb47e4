namespace ORV.UI;

/// <summary>Marks the root of a screen's scene: which screen it is, and where it is drawn.</summary>
public sealed class UiLayout : Component
{
    public ScreenTypeSelector ScreenType = new();
    public UiLayerSelector UiLayer = new();

    /// <summary>Within a layer, higher orders lie in front; equal ones lie as they were loaded.</summary>
    public int Order;

    /// <summary>For a screen or popup that hides the whole world: the world is not drawn behind it.</summary>
    public bool DisableGameCamera;

    /// <summary>Screens and popups cover each other and pause the game; the rest does neither.</summary>
    public bool IsStacked => UiLayer.GetSelection() is UI.UiLayer.ScreenLayer or UI.UiLayer.PopupLayer;

    /// <summary>The first view on the root or below it; a scene may do without.</summary>
    public BaseView? View => GetComponentInChildren<BaseView>(includeInactive: true);
}
