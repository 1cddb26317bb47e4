namespace ORV.Views;

/// <summary>A button that a second one stands in for while it is disabled, so that a press can be explained.</summary>
public class ClickableDisabledButton : Button
{
    public Button? DisabledButton;

    public override bool Interactable
    {
        get => IsEnabled;
        set
        {
            DisabledButton?.GameObject.SetActive(!value);
            GetComponent<Image>()?.IsEnabled = value;
            GetComponent<CanvasGroup>()?.Greyscale = value ? 0 : 1;
            IsEnabled = value;
        }
    }
}
