/*
 * Builds offers for sales popups and lists them in the shared catalogue. Running makes a product
 * that is on sale from now on, Bundle and its siblings wrap it into an offer, and Shelve swaps
 * that for any listed offer of the same type. Subclasses pass the result to Open.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Samples;

/// <summary>The sample of a screen that sells; it brings its own offers, since the server's change with the date.</summary>
public abstract class ShopSample(ScreenType screen) : OverIslandMapSample(screen)
{
    protected PaymentProductListModel Catalogue => Models.Get<PaymentProductListModel>();

    protected DateTime Now => Get<TimeManager>().GetCurrentServerTime();

    protected PaymentBundle Kit() => Bundle(
        "castaway_kit", Running("castaway_kit", 30),
        ("BACK_Backpack", 1), ("CONSUMABLE_MysteryKey", 6), ("CONSUMABLE_Salve", 5));

    protected PaymentBundle Machete()
    {
        // Bundle sets a price of its own, so this one must come after it: 60 instead of 80, a
        // quarter off.
        var bundle = Bundle("machete", Running(), ("HANDS_Machete", 1), ("REPAIR_PatchKit", 3), ("CONSUMABLE_Bandage", 5));
        (bundle.PremiumCost, bundle.PremiumRegularCost) = (60, 80);
        return bundle;
    }

    protected PaymentBundle Bundle(string type, PaymentProduct product, params (string Item, int Count)[] goods)
    {
        var items = goods.Select(good => new InventoryItemModel
        {
            ItemDefinition = Get<BalancingService>().GetItemDefinition($"item_{good.Item}"),
            Count = good.Count,
        }).ToList();
        // Needs at least one of the goods, as the first is highlighted and only the rest are
        // listed. The kit highlights its backpack and lists the keys and the salves.
        var bundle = new PaymentBundle { Type = type, Product = product, HighlightedItem = items[0], Items = items[1..] };
        bundle.PremiumCost = product.Code == "" ? 180 : 0;
        return Shelve(Catalogue.Bundles, bundle);
    }

    protected PaymentBuildingOffer Storehouse() => Shelve(Catalogue.BuildingOffers, new()
    {
        Type = "storage_sale",
        Building = "building_t1_premiumstorage",
        BuildingLevel = 1,
        Discount = 25,
        Product = Running(),
    });

    /// <summary>
    /// The duration is in seconds: 14 days of 86,400 make 1,209,600.
    /// </summary>
    protected PaymentSubscription SpringTide() => Shelve(Catalogue.Subscriptions, new()
    {
        Type = "Subscriptions.fortnight",
        Duration = 14 * (int)TimeSpan.SecondsPerDay,
        Discount = 14,
        Product = Running("gems_fortnight", 5),
    });

    /// <summary>
    /// Both ends are counted from the server's time at the call, so the offer has 31 hours left
    /// whatever the date.
    /// </summary>
    protected PaymentProduct Running(string code = "", int gems = 0) =>
        new() { Code = code, Amount = gems, StartDate = Now, EndDate = Now.AddHours(31) };

    /// <summary>Ends when the store has named its prices.</summary>
    protected IEnumerator<Wait> Open(object? viewData)
    {
        yield return Shown(viewData);
        yield return Wait.RealSeconds(0.2f);
    }

    private static T Shelve<T>(List<T> offers, T offer)
        where T : BasePaymentOffer
    {
        // Removing first keeps one offer to a type, so repeated calls do not pile up and a search
        // by type finds this one. The new offer goes to the end of the list.
        offers.RemoveAll(listed => listed.Type == offer.Type);
        offers.Add(offer);
        return offer;
    }
}
