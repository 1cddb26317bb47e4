/*
 * Converts one trader's definition, refresh time and slots, and then writes them into that
 * trader's entry in the cached model. A trader seen for the first time gets an entry.
 */
using ORV.Rules;
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Replaces the offers of one trader and leaves the other traders alone.</summary>
public sealed class TradersModelBuilder : BaseModelBuilder<TradersModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Trader>(CreateOrUpdate);

    private TradersModel CreateOrUpdate(Proto.Trader wire)
    {
        var definition = Balancing.GetTrader(wire.type);
        var nextRefresh = TimeUtils.FromUnixTime(wire.next_refresh_time);
        // Converted in full before the model is fetched, so a bad offer leaves the old slots
        // standing.
        var slots = wire.trader_slots.ConvertAll(ConvertSlot);

        var model = GetOrInit<TradersModel>();
        // An entry that exists is kept and updated in place, so whoever holds the TraderModel sees
        // the new offers.
        model.Traders.TryAdd(definition.Type, new TraderModel { TraderDefinition = definition });
        var trader = model.Traders[definition.Type];
        // An existing entry may still hold the definition of an earlier data set.
        trader.TraderDefinition = definition;
        trader.NextRefreshTime = nextRefresh;
        trader.TraderSlots.ReplaceWith(slots);
        return model;
    }

    /// <summary>
    /// A slot without an offer stays in the list with a null Offer, so readers have to check for
    /// it.
    /// </summary>
    private TraderSlot ConvertSlot(Proto.TraderSlot wire) =>
        new()
        {
            SlotId = wire.slot_id,
            HasBeenUnlocked = wire.is_unlocked,
            Offer = wire.offer is null ? null : ConvertOffer(wire.offer),
        };

    private TraderOffer ConvertOffer(Proto.TraderOffer wire) => new()
    {
        Item = Records.ConvertItemToInventoryItem(wire.item),
        IsPremiumOffer = wire.is_premium_offer,
        IsSoldOut = wire.is_sold_out,
        DiscountPercentage = wire.discount_percentage,
    };
}
