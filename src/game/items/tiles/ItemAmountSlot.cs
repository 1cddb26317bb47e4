namespace ORV.Views;

/// <summary>An icon with the amount that the player has and, if any, the amount that is needed.</summary>
public sealed class ItemAmountSlot : Component
{
    public Image ItemImage = null!;
    public Text AmountText = null!;
    public Text DividerText = null!;
    public Text RequiredText = null!;

    /// <summary>For what is missing and gets made along with the rest.</summary>
    public GameObject MadeAlongSign = null!;

    public void UpdateView(Sprite? icon, int availableAmount, int? requiredAmount = null)
    {
        DividerText.GameObject.SetActive(requiredAmount is not null);
        RequiredText.GameObject.SetActive(requiredAmount is not null);
        RequiredText.Value = $"{requiredAmount}";
        ItemImage.Sprite = icon;
        AmountText.Value = $"{availableAmount}";
    }
}
