/*
 * Decides from the shop's design and the player's saved state which packs and offers can be seen
 * and bought, and books what a purchase brings. IsListed is the base of both views: ToWire shows
 * what it lets through, and IsOnSale also rules out a subscription that is still running. An order
 * from the store goes through SettleOrder, which hands offers to Deliver. Deliver neither charges
 * nor checks anything, so its callers must do both first. Both write to OffersBoughtAt, from which
 * later listings learn what is sold.
 */
namespace ORV.Server;

/// <summary>What the shop offers a player at this moment, and what a purchase gives.</summary>
internal sealed class Shopping(Player player)
{
    private PlayerState State => player.State;

    private ShopDesign Shop => player.Design.Shop;

    /// <summary>The first is always there. Each of the others sells once, so that gems stay worth finding.</summary>
    private IEnumerable<PaymentProduct> Packs =>
        Shop.Packs.Where((pack, place) => place == 0 || !State.OffersBoughtAt.ContainsKey(pack.code!));

    public PaymentProductList ToWire() => new PaymentProductList()
        .With(list => list.products, Packs)
        .With(list => list.offers, Shop.Offers.Where(offer => IsListed(offer, player.Now)).Select(ToWire));

    public Subscriptions GetSubscriptions() =>
        new Subscriptions().With(wire => wire.subscriptions, State.Subscriptions.Where(IsActive));

    public bool IsOnSale(OfferDesign offer, long time) =>
        IsListed(offer, time) && !State.Subscriptions.Exists(held => held.definition == offer.Type && IsActive(held));

    public bool IsOnSaleInStore(string? code) =>
        Packs.Any(pack => pack.code == code) || (FindByCode(code) is { } offer && IsOnSale(offer, player.Now));

    /// <summary>Credits the order that the store has confirmed once, also if its offer has ended since.</summary>
    public void SettleOrder()
    {
        if (State.StoreOrder is not { IsSettled: false } order)
            return;

        // Set before anything is credited, so a second call returns above and gives nothing more.
        order.IsSettled = true;
        // Searches the whole design, not Packs or IsOnSale, so a pack that has since left the shop
        // is still credited. A code that matches nothing settles the order without giving
        // anything.
        if (FindByCode(order.Code) is { } offer)
            Deliver(offer);
        else if (Shop.Packs.Find(pack => pack.code == order.Code) is { } pack)
            (State.OffersBoughtAt[order.Code], State.Premium) = (player.Now, State.Premium + pack.amount);
    }

    /// <summary>
    /// A building offer is priced by the level it leads to: with the building at level 2, level 3's
    /// premium price less the discount. That level must exist, which IsListed ensures.
    /// </summary>
    public int GetCost(OfferDesign offer) => offer.Building == ""
        ? offer.Cost
        : CampRules.GetDiscountedPrice(
            player.Balancing.GetBuilding(offer.Building).Levels[GetNextLevel(offer)].Premium, offer.Discount);

    public void Deliver(OfferDesign offer)
    {
        State.OffersBoughtAt[offer.Type] = player.Now;
        // For a subscription this is the first day's payment, which is why Subscribe sets
        // last_claimed to now.
        State.Premium += offer.Gems;
        if (offer.IsSubscription)
            Subscribe(offer);
        else if (offer.Building != "")
            player.Camp.Raise(player.Balancing.GetBuilding(offer.Building));
        else
            Mail(offer);
    }

    /// <summary>Each pays once on a day of the server, and not on the day of its purchase.</summary>
    public void ClaimSubscriptions()
    {
        long today = GetDay(player.Now);
        // However many days were missed, each subscription pays once per call, and moving
        // last_claimed to now blocks a second payment that day.
        foreach (var due in State.Subscriptions.Where(held => IsActive(held) && GetDay(held.last_claimed!.timestamp) < today))
        {
            due.last_claimed = player.Now.ToTime();
            State.Premium += due.premium;
        }
    }

    /// <summary>
    /// Days change at midnight UTC, whatever the player's time zone: second 86399 is in day 0,
    /// second 86400 in day 1.
    /// </summary>
    private static long GetDay(long time) => time / TimeSpan.SecondsPerDay;

    private OfferDesign? FindByCode(string? code) => Shop.Offers.Find(offer => offer.Code != "" && offer.Code == code);

    private bool IsActive(Subscription held) => player.Now < held.expiration!.timestamp;

    private int GetNextLevel(OfferDesign offer) => player.Camp.GetLevel(offer.Building) + 1;

    /// <summary>A subscription that has been bought stays listed: its card shows how long it runs.</summary>
    private bool IsListed(OfferDesign offer, long time)
    {
        var (start, end) = offer.GetRun(time);
        // A timed offer is sold only for its current run. Bought at 1500 in a run that started at
        // 1000, it is gone; once a run starts at 5000, it is back. Without days or a lifetime
        // limit it can be bought repeatedly.
        bool isSold = !offer.IsSubscription && State.OffersBoughtAt.TryGetValue(offer.Type, out long boughtAt)
            && (offer.IsOnceInALifetime || (offer.Days > 0 && boughtAt >= start));
        // The building must already stand, since the offer raises it by one level, and must not be
        // at its highest.
        bool canBeBuilt = offer.Building == ""
            || (State.Buildings.ContainsKey(offer.Building)
                && GetNextLevel(offer) <= player.Balancing.GetBuilding(offer.Building).MaxLevel);
        // One useless item is enough to hide the whole bundle.
        bool isOfNoUse = offer.Items.Exists(item => player.Belongings.IsOfNoUse(item.item!));
        return State.Level >= offer.MinLevel && (offer.Days == 0 || time < end) && !isSold && canBeBuilt && !isOfNoUse;
    }

    private void Subscribe(OfferDesign offer)
    {
        // Expired subscriptions stay in the state, filtered out by IsActive, until the next one is
        // bought.
        State.Subscriptions.RemoveAll(held => !IsActive(held));
        State.Subscriptions.Add(new Subscription
        {
            id = player.NewId(),
            definition = offer.Type,
            premium = offer.Gems,
            activation = player.Now.ToTime(),
            last_claimed = player.Now.ToTime(),
            expiration = (player.Now + offer.SubscriptionDays * TimeSpan.SecondsPerDay).ToTime(),
        });
    }

    /// <summary>
    /// Plain items get no random prefix or suffix, so buyers of the same bundle get the same
    /// qualities.
    /// </summary>
    private void Mail(OfferDesign offer) => player.Post(new Message
    {
        type = Message.Type.PURCHASE,
        loot = offer.Items.SelectMany(item => player.ItemMaker.Make(item.item!, item.count, isPlain: true)).ToLoot(),
    });

    private PaymentOffer ToWire(OfferDesign offer)
    {
        var (start, end) = offer.GetRun(player.Now);
        var items = offer.Items.ConvertAll(item => new Item { definition = item.item, count = item.count });
        // An offer seen in an earlier run counts as unseen when a new run starts.
        var wire = new PaymentOffer
        {
            id = offer.Id,
            seen = State.OffersSeenAt.TryGetValue(offer.Id, out long seenAt) && seenAt >= start,
            premium_cost = offer.Cost,
            premium_cost_regular = offer.RegularCost,
            product = new() { code = offer.Code, amount = offer.Gems, start_date = start.ToTime(), end_date = end.ToTime() },
        };
        int seconds = offer.SubscriptionDays * (int)TimeSpan.SecondsPerDay;
        // The cases follow the same order as in Deliver, so the card matches what is given. A
        // bundle needs at least one item, because the first is highlighted and only the rest are
        // listed.
        if (offer.IsSubscription)
            wire.subscription = new() { type = offer.Type, subscription_duration = seconds, discount = offer.Discount };
        else if (offer.Building != "")
            wire.buildingOffer = DescribeBuilding(offer);
        else
            wire.bundle = new PaymentBundle { type = offer.Type, highlighted = items[0] }.With(it => it.items, items[1..]);
        return wire;
    }

    private PaymentBuildingOffer DescribeBuilding(OfferDesign offer) =>
        new() { type = offer.Type, building = offer.Building, building_level = GetNextLevel(offer), discount = offer.Discount };
}
