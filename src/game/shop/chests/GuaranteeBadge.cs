/*
 * Shows the translated rarity of a chest's guaranteed item, and hides its whole object for other
 * chests.
 */
namespace ORV.Views;

/// <summary>Promises the rarity of the one sure item in the largest chests.</summary>
public sealed class GuaranteeBadge : Component
{
    private const int GuaranteedItemMultiplier = 8;

    public Text RarityText = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;

    public void Show(BalancingModel.MysteryChestDefinition chest)
    {
        // Both conditions count: a chest with Multiplier 1 shows no badge even if it has
        // GuaranteedLoot.
        var sure = chest.Multiplier == GuaranteedItemMultiplier ? chest.GuaranteedLoot : null;
        GameObject.SetActive(sure is not null);
        if (sure is not null)
            RarityText.Value = _localizationService.GetTranslation($"MysteryChests.Sure_{sure.GetRarity()}");
    }
}
