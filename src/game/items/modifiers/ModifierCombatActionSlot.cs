namespace ORV.Views;

/// <summary>A row for a combat action among the rows of a <see cref="ModifierComponent"/>; its maker binds the button.</summary>
public sealed class ModifierCombatActionSlot : Component
{
    public Image Icon = null!;
    public Text Text = null!;
    public Button Button = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;

    public void Initialize(Sprite? icon, string textKey)
    {
        Icon.Sprite = icon;
        Text.Value = _localizationService.GetTranslation(textKey);
    }
}
