/*
 * Runs the shell trader, whose current wares and opened slots are kept in State.Trader. List
 * returns the stock while it is current and otherwise has Restock roll a new one; both refreshes
 * pay and then restock at once. Buy works only on current stock, and prices come from PriceRules
 * rather than from the request. GetNextRefresh also serves the errands.
 */
using System.Globalization;
using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>The trader who sells for shells, and whose wares change a few times a day.</summary>
internal static class TraderEndpoints
{
    private const int FreeSlots = 3;
    private const double PremiumChance = 0.15;

    /// <summary>
    /// The repeated zeros are weights: four of the seven entries mean no discount.
    /// </summary>
    private static readonly int[] Discounts = [0, 0, 0, 0, 10, 25, 50];

    public static void Map(Routes routes)
    {
        routes.Serve<EntityIdentifier>("/trader/list", List);
        routes.Book<Identifier>("/trader/buy", Buy);
        routes.Book<Identifier>("/trader/unlock", Unlock);
        routes.Book("/trader/refresh", RefreshWithPremium);
        routes.Book("/trader/refreshFree", RefreshForFree);
    }

    /// <summary>The times of day are the player's; the answer is in the server's seconds.</summary>
    public static long GetNextRefresh(Player player, List<string> timesOfDay)
    {
        var now = player.LocalTime.TimeOfDay;
        // A time that has passed, or is exactly now, counts for tomorrow. With 06:00 and 18:00 at
        // 14:00, the candidates are 30:00 and 18:00, so the refresh is 4 hours or 14400 seconds
        // away; at 20:00 it is 06:00 tomorrow, 10 hours away. The list must not be empty, or Min
        // throws.
        var next = timesOfDay.Select(time => TimeSpan.Parse(time, CultureInfo.InvariantCulture))
            .Min(time => time > now ? time : time + TimeSpan.FromDays(1));
        return player.Now + (long)(next - now).TotalSeconds;
    }

    private static GodMessage List(Player player, EntityIdentifier request)
    {
        Refusal.Unless(request.type == GameDesign.ShellTrader, ErrorCodes.DefinitionNotFound);
        return FindCurrent(player) is { } trader ? new GodMessage { message_trader = trader } : Restock(player);
    }

    private static GodMessage Buy(Player player, Identifier request)
    {
        // Goes through FindCurrent, so wares whose time has run out are refused as expired and not
        // sold.
        var slot = GetSlot(FindCurrent(player), request);
        var offer = slot.offer!;
        Refusal.Unless(slot.is_unlocked, ErrorCodes.SlotLocked);
        Refusal.Unless(!offer.is_sold_out, ErrorCodes.OfferSoldOut);

        var definition = GetDefinition(player);
        // Reckoned anew from the stored offer, by the same rules that RollOffer used to check the
        // discount.
        int price = PriceRules.GetPrice(player.Balancing, definition, ToModel(player, offer));
        if (offer.is_premium_offer)
            player.Purse.PayPremium(price);
        else
            player.Purse.Pay(definition.Currency, price);

        offer.is_sold_out = true;
        return new GodMessage { message_loot = player.Belongings.Grant([offer.item!]) };
    }

    private static void Unlock(Player player, Identifier request)
    {
        // Takes the stock even if it is out of date, since an opened slot outlasts the wares:
        // Restock carries it over.
        var slot = GetSlot(player.State.Trader, request);
        Refusal.Unless(!slot.is_unlocked, ErrorCodes.SlotUnlocked);
        // Counted while this slot is still locked, so it includes the slot being bought. With
        // three locked slots the purchases are priced at 3, 2 and 1.
        int locked = player.State.Trader!.trader_slots.Count(other => !other.is_unlocked);
        player.Purse.PayPremium(PriceRules.GetTraderSlotCost(GetDefinition(player), locked));
        slot.is_unlocked = true;
    }

    private static GodMessage RefreshWithPremium(Player player)
    {
        player.Purse.PayPremium(GetDefinition(player).RefreshCost);
        return Restock(player);
    }

    private static GodMessage RefreshForFree(Player player)
    {
        player.Purse.PayFreeUse(FreemiumType.SHELLTRADER_REFRESH);
        return Restock(player);
    }

    private static GodMessage Restock(Player player)
    {
        var definition = GetDefinition(player);
        // The old slots are read before State.Trader is replaced, because they alone record which
        // slots the player has opened.
        var before = player.State.Trader?.trader_slots ?? [];
        // There is one ware for each free slot and each slot with a cost: two costs make five
        // wares.
        var wares = player.ItemMaker.RollDifferent(definition.Type, FreeSlots + definition.SlotCosts.Count);
        // Slots 0 to 2 are open to everybody. A later one stays open if the slot with the same id
        // was open before, so ids must stay tied to positions.
        var slots = wares.Select((items, index) => new TraderSlot
        {
            slot_id = index,
            is_unlocked = index < FreeSlots || before.Exists(slot => slot.slot_id == index && slot.is_unlocked),
            offer = RollOffer(player, definition, items[0]),
        });

        long next = GetNextRefresh(player, definition.RefreshTimes);
        player.State.Trader = new Trader { type = definition.Type, next_refresh_time = next }
            .With(trader => trader.trader_slots, slots);
        return new GodMessage { message_trader = player.State.Trader };
    }

    /// <summary>A discount that rounding eats up is none.</summary>
    private static TraderOffer RollOffer(Player player, BalancingModel.TraderDefinition definition, Item item)
    {
        var offer = new TraderOffer
        {
            item = item,
            is_premium_offer = player.Random.NextDouble() < PremiumChance,
            discount_percentage = player.Random.Pick(Discounts),
        };
        var model = ToModel(player, offer);
        // Both prices come from the same model, so they are equal just when the discount makes no
        // difference. The mark is then cleared on the offer, which is what the client sees and
        // what is stored.
        if (PriceRules.GetPrice(player.Balancing, definition, model)
            == PriceRules.GetRegularPrice(player.Balancing, definition, model))
        {
            offer.discount_percentage = 0;
        }

        return offer;
    }

    /// <summary>
    /// PriceRules works on the model's kind of offer, while the state and the answers hold the
    /// wire's kind. RollOffer and Buy both convert here, so they price the same thing.
    /// </summary>
    private static Models.TraderOffer ToModel(Player player, TraderOffer offer) => new()
    {
        Item = player.Models.ConvertItemToInventoryItem(offer.item),
        IsPremiumOffer = offer.is_premium_offer,
        DiscountPercentage = offer.discount_percentage,
    };

    /// <summary>
    /// Null when there is no stock yet, as a comparison with null is false, and also from the very
    /// second of the refresh on.
    /// </summary>
    private static Trader? FindCurrent(Player player) =>
        player.State.Trader?.next_refresh_time > player.Now ? player.State.Trader : null;

    /// <summary>
    /// Two refusals are kept apart: no stock at all means the offer has expired, while stock
    /// without such a slot means a wrong id.
    /// </summary>
    private static TraderSlot GetSlot(Trader? trader, Identifier request) =>
        trader?.trader_slots.Require(slot => slot.slot_id == request.id, ErrorCodes.SlotNotFound)
        ?? throw new Refusal(ErrorCodes.OfferExpired);

    private static BalancingModel.TraderDefinition GetDefinition(Player player) =>
        player.Balancing.GetTrader(GameDesign.ShellTrader);
}
