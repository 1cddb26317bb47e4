/*
 * Spends keys first and shells second. Shops opens chests for as long as the service reports free
 * ones, then visits the shell trader unless his goods are still those of her last visit.
 * FindBargain picks the card to tap, and Wants decides with the settler's help what is worth
 * buying.
 */
using ORV.Managers;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Campaign;

/// <summary>Spends on the map what serves for nothing else: keys on chests, and shells at the trader's.</summary>
internal sealed class Customer(Hands hands, Settler settler)
{
    /// <summary>
    /// Starts at the earliest possible date, so the first visit is never put off.
    /// </summary>
    private DateTime _newGoodsAt;

    private Rig Rig => hands.Rig;

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private TraderService Trader => Rig.Get<TraderService>();

    public void Shops()
    {
        // An opening that spends no key throws, so this loop does not repeat it without end.
        while (Rig.Get<MysteryChestService>().GetAvailableFreeChestCount() > 0)
            OpensChest();

        if (!Trader.IsShellTraderEnabledAndUnlocked() || Rig.Get<TimeManager>().GetCurrentServerTime() < _newGoodsAt)
            return;

        // An open detail popup comes before the next card, so a chosen thing is paid for before
        // another is looked for.
        hands.Exhausts(
            () => hands.At("ItemDetailPopup", "currency_btn")() ?? hands.At(FindBargain)(),
            hands.At(InTheShop.Bar), hands.At("IslandMapHud", "trader_btn"));
        if (Rig.Models.Get<TradersModel>().Traders.TryGetValue(TraderService.TraderTypeShells, out var trader))
            _newGoodsAt = trader.NextRefreshTime;
    }

    private void OpensChest()
    {
        int keys = Me.MysteryKeys;
        // A spent key is not enough: the opening screen must be gone too.
        bool isOpen = hands.Gets(
            () => Me.MysteryKeys < keys && !Rig.Shows(ScreenType.MysteryChestOpen),
            hands.At(InTheShop.Bar), hands.At(InTheShop.OpenChests), hands.At(InTheShop.Chest),
            hands.At("MysteryChestDetail", "open_keys_btn"), hands.At(InTheShop.ChestNext), hands.At(InTheShop.ChestDone));
        if (!isOpen)
            throw new PlayFault($"{keys} keys do not open a chest. {hands.Describe()}");
    }

    /// <summary>The card of the dearest thing that she wants and can pay.</summary>
    private TraderSlotComponent? FindBargain()
    {
        if (!Rig.Shows(ScreenType.Trader)
            || !Rig.Models.Get<TradersModel>().Traders.TryGetValue(TraderService.TraderTypeShells, out var trader))
        {
            return null;
        }

        int shells = Rig.Get<CurrencyService>().GetCurrencyValue(trader.TraderDefinition.Currency);
        int PriceOf(TraderSlot slot) => Trader.CalculateCurrencyItemBuyValueWithDiscount(trader, slot);
        // With 100 shells and prices of 40, 90 and 120 she takes the one for 90.
        var bargain = trader.TraderSlots
            .Where(slot => slot is { HasBeenUnlocked: true, Offer: { IsSoldOut: false, IsPremiumOffer: false } offer }
                && PriceOf(slot) <= shells && Wants(offer.Item.ItemDefinition))
            .MaxBy(PriceOf);
        // The card is found by the slot's index, so cards must stand in the order of TraderSlots;
        // a card not there yet gives null.
        return bargain is null
            ? null
            : Rig.World.Scenes.FindComponents<TraderSlotComponent>().ElementAtOrDefault(trader.TraderSlots.IndexOf(bargain));
    }

    private bool Wants(ItemDefinition item) => item.Category switch
    {
        ItemCategory.Material => item.Type.EndsWith("RustyKey") || settler.Lacks(item),
        ItemCategory.Consumable or ItemCategory.Repair or ItemCategory.PetFood => true,
        _ => item.IsEquippable && settler.IsBetter(item),
    };
}
