using ORV.Helpers;

namespace ORV.Views;

/// <summary>Promises the rarity of the one sure item in the largest chests.</summary>
public sealed class GuaranteeBadge : Component
{
    private const int GuaranteedItemMultiplier = 8;

    public Text RarityText = null!;

    [Inject] private readonly ItemHelper _itemHelper = null!;

    public void Show(BalancingModel.MysteryChestDefinition chest)
    {
        var sure = chest.Multiplier == GuaranteedItemMultiplier ? chest.GuaranteedLoot : null;
        GameObject.SetActive(sure is not null);
        if (sure is not null)
            RarityText.Value = $"1 {_itemHelper.GetRarityTranslation(sure.GetRarity())}";
    }
}
