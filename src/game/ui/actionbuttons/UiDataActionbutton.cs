using ORV.ActionButton;

namespace ORV.Views;

/// <summary>One action button in the world; its location, the manager, the view and the widget share this object.</summary>
public sealed class UiDataActionbutton
{
    public required string UniqueActionButtonId { get; init; }

    /// <summary>What pressing does, and how often it still can.</summary>
    public required ActionButtonBehaviour Behaviour { get; init; }

    public Sprite? Icon { get; init; }

    /// <summary>The point that the button floats over.</summary>
    public Vector3 WorldPos { get; set; }

    /// <summary>The player is in range.</summary>
    public bool Show { get; set; }

    public bool MouseDownMeansClick { get; init; } = true;

    public string FlowShowEventName { get; init; } = "";

    public string FlowHideEventName { get; init; } = "";

    /// <summary>Sent to scripts at every press.</summary>
    public string FlowClickEventName { get; init; } = "";

    /// <summary>Sent to scripts at a press that has been carried out.</summary>
    public string FlowSuccessfulClickEventName { get; init; } = "";
}
