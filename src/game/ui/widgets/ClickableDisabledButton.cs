namespace ORV.Views;

/// <summary>A button that a second one stands in for while it is disabled, so that a press can be explained.</summary>
public class ClickableDisabledButton : Button
{
    public Button? DisabledButton;
}
