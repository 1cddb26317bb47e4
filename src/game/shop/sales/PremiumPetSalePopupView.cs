/*
 * Adds two tooltips to the store popup of TimedBundleView, one for the highlighted item and one
 * with a translated text about the backpack. Goods, countdown, price and purchase are handled by
 * the base classes.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Sells a pet's charms and a backpack through the store.</summary>
public sealed class PremiumPetSalePopupView : TimedBundleView
{
    public Button PetSlotButton = null!;
    public Button BackpackBonusButton = null!;

    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    protected override void OnScreenShow(PremiumBundlePopupData? viewData)
    {
        Subscribe<UiService>()
            .BindButton(PetSlotButton, ShowPandaDetailTooltip)
            .BindButton(BackpackBonusButton, ShowBackpackTooltip);
        base.OnScreenShow(viewData);
    }

    /// <summary>
    /// Reads the bundle at the click, and needs one with a highlighted item.
    /// </summary>
    private void ShowPandaDetailTooltip() =>
        _tooltipHelper.ShowItemTooltip(PetSlotButton.Transform.Position, Bundle.HighlightedItem!.ItemDefinition);

    private void ShowBackpackTooltip() => _tooltipHelper.ShowSimpleTextTooltip(
        BackpackBonusButton.Transform.Position, Translate("PremiumPetSalePopup.BackpackBonus"), "");
}
