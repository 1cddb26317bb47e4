/*
 * Passes a click on its button on as an event and leaves the choice to the listener.
 * TabHighlightComponent answers by calling SetSelected with false on the old tab and true on the
 * new one, and only that call swaps the sprite and runs the action.
 */
namespace ORV.Views;

/// <summary>One tab below a <see cref="TabHighlightComponent"/>.</summary>
public sealed class HighlightTab : Component
{
    public Button TabButton = null!;
    public Image TabImage = null!;
    public Image? TabIcon;
    public GameObject? IsNewBadge;
    public Sprite SelectedSprite = null!;
    public Sprite UnselectedSprite = null!;

    private Action? _action;

    public event Action<HighlightTab>? OnButtonClicked;

    /// <summary>The action runs each time the tab is selected.</summary>
    public void SetAction(Action action) => _action = action;

    public void RemoveAction() => _action = null;

    public void SetSelected(bool isSelected)
    {
        TabImage.Sprite = isSelected ? SelectedSprite : UnselectedSprite;
        // Selecting a tab that is selected already runs the action again, which
        // TabHighlightComponent.Reload relies on.
        if (isSelected)
            _action?.Invoke();
    }

    public void UiClick() => OnButtonClicked?.Invoke(this);

    protected override void Created() => TabButton.OnClick.AddListener(UiClick);
}
