/*
 * Prices, buys, sells and unlocks at the trader, and keeps the time at which his next offers are
 * due. Each paid action first takes the payment from CurrencyService, and only if that succeeds
 * sends the request, changes the cached model and publishes it, which makes TraderView lay out its
 * cards again. Buying prices are built on the selling value, so a change to that rule moves both.
 * Two clocks are in use: a TraderModel's own refresh time is held against server time, the stored
 * RefreshTimes against the player's clock.
 */
using System.Globalization;
using ORV.Helper;
using ORV.Objectives.Events;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Buys from and sells to the trader. The server owns the offers; prices are worked out and paid here at once.</summary>
public class TraderService
{
    public const string TraderTypeShells = "shell_trader";

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly CharacterService _characterService = null!;

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    private InventoryModel Backpack => _modelCache.Get<InventoryModel>();

    private TradersModel Traders => _modelCache.Get<TradersModel>();

    /// <summary>When new offers are due by the player's clock, for the badge on the map.</summary>
    private SerializableDictionary<string, DateTime> RefreshTimes => _modelCache.Get<TraderModel>().NextRefreshTimes;

    public bool IsShellTraderEnabledAndUnlocked() => _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader);

    public void RequestTrader(string traderType) => _messageBroker.Pub(RequestMapping.traderList(new() { type = traderType }));

    /// <summary>
    /// Throws until the server has delivered this trader, so code that may run earlier has to look
    /// into TradersModel first, as TraderView does.
    /// </summary>
    public TraderModel GetTraderModel(string traderType) =>
        Traders.Traders.GetValueOrDefault(traderType)
        ?? throw new KeyNotFoundException($"Trader not found in TradersModel: {traderType}");

    public int CalculateItemSellValue(InventoryItemModel item) => PriceRules.GetSellValue(Balancing, item);

    /// <summary>
    /// With a selling value of 40 and a multiplier of 3 this gives 120; the discount is taken off
    /// that product afterwards. Throws for a slot without an offer.
    /// </summary>
    public int CalculateCurrencyItemBuyValueWithoutDiscount(TraderModel trader, TraderSlot slot) =>
        CalculateItemSellValue(OfferOf(slot).Item) * trader.TraderDefinition.BuyCurrencyMultiplier;

    public int CalculatePremiumItemBuyValueWithoutDiscount(TraderModel trader, TraderSlot slot) =>
        CalculateItemSellValue(OfferOf(slot).Item) * trader.TraderDefinition.BuyPremiumMultiplier;

    public float CalculateDiscountMultiplier(TraderOffer offer) => PriceRules.GetDiscountMultiplier(offer);

    public int CalculateCurrencyItemBuyValueWithDiscount(TraderModel trader, TraderSlot slot) =>
        PriceRules.ApplyDiscount(CalculateCurrencyItemBuyValueWithoutDiscount(trader, slot), OfferOf(slot));

    public int CalculatePremiumItemBuyValueWithDiscount(TraderModel trader, TraderSlot slot) =>
        PriceRules.ApplyDiscount(CalculatePremiumItemBuyValueWithoutDiscount(trader, slot), OfferOf(slot));

    public void BuyOffer(string traderType, TraderSlot slot) => BuyOffer(GetTraderModel(traderType), slot);

    /// <summary>
    /// The offer's own flag picks the currency, so only one of the two prices is ever charged. A
    /// refused payment leaves the slot and the server untouched.
    /// </summary>
    public virtual void BuyOffer(TraderModel trader, TraderSlot slot)
    {
        if (OfferOf(slot).IsPremiumOffer)
        {
            if (_currencyService.PayWithPremium(CalculatePremiumItemBuyValueWithDiscount(trader, slot)))
                SendBuyOfferAndPublishModel(slot);
            return;
        }

        int price = CalculateCurrencyItemBuyValueWithDiscount(trader, slot);
        if (_currencyService.PayWithCurrency(trader.TraderDefinition.Currency, price))
            SendBuyOfferAndPublishModel(slot);
        else
            LoggingService.LogError("Not enough currency to buy trader offer!");
    }

    /// <summary>The item itself comes with the server's answer.</summary>
    public void SendBuyOfferAndPublishModel(TraderSlot slot)
    {
        var offer = OfferOf(slot);
        _messageBroker.Pub(RequestMapping.traderBuy(new() { id = slot.SlotId }));
        // Marked before Traders is published below, because the cards are drawn from this flag and
        // would otherwise still show the offer as available. No payment happens in this method;
        // BuyOffer has to have taken it.
        offer.IsSoldOut = true;
        _lootFeedbackService.ShowClaimed([offer.Item]);
        _messageBroker.Pub(Traders);
    }

    /// <param name="autoSell">For loot that is of no use: it is only marked, and the server does the same.</param>
    public void SellItem(InventoryItemModel item, bool autoSell)
    {
        if (!autoSell)
        {
            // The item passed in may be another object than the one in the backpack, so the owned
            // one is looked up. If the backpack does not hold it, the removal is still asked for,
            // but no shells are credited and nothing is sent.
            var carried = _inventoryService.FindOwned(item) is { } owned && Backpack.Items.Contains(owned) ? owned : null;
            _inventoryService.RemoveItemFromInventory(carried ?? item, Backpack, withSound: false);
            if (carried is null)
                return;
            item = carried;
        }

        int shells = Credit(CalculateItemSellValue(item));
        item.AutoSell = autoSell;
        if (autoSell)
            return;

        _lootFeedbackService.SpawnShells(shells);
        _messageBroker.Pub(new ItemSellFeedbackEvent());
        _messageBroker.Pub(RequestMapping.inventoryDispose(new() { id = item.Id }));
    }

    /// <summary>Sends nothing: the server sells the same stacks when it hears that the stage has ended.</summary>
    public void SellAllExceedingInventoryItems()
    {
        var overflow = _inventoryService.GetExceedingInventoryItems(Backpack);
        if (overflow.Count == 0)
            return;

        // The perk is applied once to the sum, not stack by stack. The stacks are valued before
        // the next line destroys them.
        Credit(overflow.Sum(CalculateItemSellValue));
        _inventoryService.DestroyExceedingInventoryItems(overflow, Backpack);
    }

    /// <summary>
    /// The price depends on how many slots are still locked, not on which one is opened, so it has
    /// to be read before a slot is marked as unlocked.
    /// </summary>
    public virtual int GetNextTraderSlotCost(TraderModel trader) =>
        PriceRules.GetTraderSlotCost(trader.TraderDefinition, trader.TraderSlots.Count(slot => !slot.HasBeenUnlocked));

    public virtual void UnlockSlot(TraderModel trader, int slotId)
    {
        // An unknown or already open slot ends the condition before the payment is tried, so
        // confirming twice does not charge twice.
        if (trader.TraderSlots.Find(slot => slot.SlotId == slotId) is not { HasBeenUnlocked: false } locked
            || !_currencyService.PayWithPremium(GetNextTraderSlotCost(trader)))
        {
            return;
        }

        locked.HasBeenUnlocked = true;
        _messageBroker.Pub(RequestMapping.traderUnlock(new() { id = slotId }));
        _messageBroker.Pub(Traders);
    }

    /// <returns>Whether it was paid for.</returns>
    public bool Refresh(TraderModel trader)
    {
        if (!_currencyService.PayWithPremium(trader.TraderDefinition.RefreshCost))
            return false;

        _messageBroker.Pub(RequestMapping.traderRefresh(new() { type = trader.TraderDefinition.Type }));
        return true;
    }

    /// <summary>The caller has shown a video.</summary>
    public void RefreshFree(TraderModel trader) =>
        _messageBroker.Pub(RequestMapping.traderRefreshFree(new() { type = trader.TraderDefinition.Type }));

    /// <summary>Negative once the time has passed.</summary>
    public TimeSpan GetTimeSpanUntilNextRefresh(TraderModel trader) =>
        trader.NextRefreshTime - _timeManager.GetCurrentServerTime();

    public void InitializeTraderRefreshTime(string traderType)
    {
        // A stored time is kept even when it has passed; replacing it here would make
        // DidShellTraderRefresh forget that new offers are due.
        if (!RefreshTimes.ContainsKey(traderType))
            UpdateNextTraderRefreshTime(traderType);
    }

    public void UpdateNextTraderRefreshTime(string traderType)
    {
        var timesOfDay = Balancing.GetTrader(traderType).RefreshTimes;
        // Min below would throw on an empty list, so a trader without set times keeps whatever is
        // stored.
        if (timesOfDay.Count == 0)
            return;

        var now = _timeManager.GetCurrentClientTime();
        // Each time of day is placed on today, or on tomorrow if it has passed, and the earliest
        // wins. With 06:00 and 18:00, at 13:00 the result is 18:00 today, and at 20:00 it is 06:00
        // tomorrow. A time exactly equal to now stays today.
        var next = timesOfDay.Select(time => now.Date + TimeSpan.Parse(time, CultureInfo.InvariantCulture))
            .Min(today => today < now ? today.AddDays(1) : today);
        StoreTraderRefreshTime(traderType, next);
    }

    public void StoreTraderRefreshTime(string traderType, DateTime time) => RefreshTimes[traderType] = time;

    public bool DidShellTraderRefresh() => GetTimeSpanUntilNextShellTraderRefresh() == TimeSpan.Zero;

    /// <summary>
    /// Never negative: a passed time is cut to zero, which is what DidShellTraderRefresh tests for.
    /// Without a stored time the answer is MaxValue, so nothing counts as refreshed.
    /// </summary>
    public TimeSpan GetTimeSpanUntilNextShellTraderRefresh() =>
        RefreshTimes.TryGetValue(TraderTypeShells, out var next)
            ? TimeSpan.FromTicks(Math.Max(0, (next - _timeManager.GetCurrentClientTime()).Ticks))
            : TimeSpan.MaxValue;

    /// <summary>
    /// Every price goes through here, so callers that may meet an empty slot must check Offer
    /// beforehand.
    /// </summary>
    internal static TraderOffer OfferOf(TraderSlot slot) =>
        slot.Offer ?? throw new ArgumentException($"The trader's slot {slot.SlotId} is empty.", nameof(slot));

    private int Credit(int value)
    {
        // The perk can change the amount, so the result is returned for SellItem to show the
        // shells really credited and not the bare value.
        int shells = _characterService.TryApplyPerk(PerkType.ExtraShells, value);
        _currencyService.AddCurrency(Balancing.GeneralSellCurrency, shells);
        return shells;
    }
}
