/*
 * Adds a pet slot to the gem popup of its base class; a click on it opens the tooltip of the
 * highlighted item.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Sells the otter's charms, which are to be had nowhere else.</summary>
public sealed class PremiumOtterSalePopupView : BasePremiumSalePopupView
{
    public Button PetSlotButton = null!;

    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    protected override void SetViewContent(PaymentProductListModel.PaymentBundle bundle)
    {
        base.SetViewContent(bundle);
        // Needs a bundle with a highlighted item, which is read at the click.
        Subscribe<UiService>().BindButton(
            PetSlotButton,
            () => _tooltipHelper.ShowItemTooltip(PetSlotButton.Transform.Position, bundle.HighlightedItem!.ItemDefinition));
    }
}
