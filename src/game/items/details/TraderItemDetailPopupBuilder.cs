using ORV.Helpers;

namespace ORV.Views;

/// <summary>An offer of the shell trader, with the button that buys it.</summary>
public sealed class TraderItemDetailPopupBuilder : IItemDetailPopupBuilder
{
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private ItemDetailPopup _popup = null!;

    private TraderModel Trader => _traderService.GetTraderModel(TraderService.TraderTypeShells);

    private TraderSlot Slot => _popup.PopupInfo.TraderSlot!;

    /// <summary>After a refresh the same slot holds something else, at another price.</summary>
    private bool IsStillOffered => Trader.TraderSlots.Contains(Slot)
        && Slot.Offer is { IsSoldOut: false }
        && _traderService.GetTimeSpanUntilNextRefresh(Trader) > TimeSpan.Zero;

    public void BuildView(ItemDetailPopup popup)
    {
        _popup = popup;
        popup.SetStackSections();
        popup.Hear<TradersModel>(_ => CloseUnlessOffered());
        popup.Hear<CharacterModel>(_ => ShowPrice());
        popup.Offer(TraderService.OfferOf(Slot).IsPremiumOffer ? popup.PremiumButton : popup.CurrencyButton, Buy);
        _tooltipHelper.SetDisabledTooltip(popup.CurrencyButton, "InventoryPopupScreen.NotEnoughShells");
        ShowPrice();
        CloseUnlessOffered();
    }

    private void CloseUnlessOffered()
    {
        if (!IsStillOffered)
            _popup.Close();
    }

    /// <summary>Again with every change of the player's purse, which decides whether she can pay.</summary>
    private void ShowPrice()
    {
        if (TraderService.OfferOf(Slot).IsPremiumOffer)
        {
            _popup.PremiumButtonValueText.Value = $"{_traderService.CalculatePremiumItemBuyValueWithDiscount(Trader, Slot)}";
            return;
        }

        int price = _traderService.CalculateCurrencyItemBuyValueWithDiscount(Trader, Slot);
        _popup.CurrencyButtonValueText.Value = $"{price}";
        _popup.CurrencyButton.Interactable = _currencyService.HasSufficientCurrency(Trader.TraderDefinition.Currency, price);
    }

    // Closed first: the popup for missing gems would otherwise lie on this one, and bring it back.
    private void Buy()
    {
        _popup.Close();
        if (IsStillOffered)
            _traderService.BuyOffer(TraderService.TraderTypeShells, Slot);
    }
}
