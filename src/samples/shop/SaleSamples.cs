/*
 * Opens each sales popup with an offer to suit it. Most offers are built by the helpers of
 * ShopSample, which also put them into the catalogue. They are arguments to Open, so an offer is
 * listed before its popup is shown.
 */
namespace ORV.Samples;

/// <summary>A subscription on offer.</summary>
public sealed class PremiumSubscriptionPopupSample() : ShopSample(ScreenType.PremiumSubscriptionPopup)
{
    public IEnumerator<Wait> OnSale() => Open(new PremiumSubscriptionPopupView.PremiumSubscriptionPopupData(SpringTide()));
}

/// <summary>A building on offer.</summary>
public sealed class PremiumBuildingSalePopupSample() : ShopSample(ScreenType.PremiumBuildingSalePopup)
{
    public IEnumerator<Wait> OnSale() => Open(Storehouse());
}

/// <summary>A bundle from the store, and the same when its time is up.</summary>
public sealed class PremiumBundlePopupSample() : ShopSample(ScreenType.PremiumBundlePopup)
{
    public IEnumerator<Wait> OnSale() => Open(new PremiumBundlePopupData(Kit()));

    public IEnumerator<Wait> Over()
    {
        var kit = Kit();
        // Kit returns the same object that it has listed, so the catalogue's entry ends now too.
        // This has to happen before the popup opens.
        kit.Product.EndDate = Now;
        return Open(new PremiumBundlePopupData(kit));
    }
}

/// <summary>The toucan.</summary>
public sealed class PremiumPetSalePopupSample() : ShopSample(ScreenType.PremiumPetSalePopup)
{
    /// <summary>
    /// The first of the goods, the toucan's shards, becomes the highlighted item, and the backpack
    /// is listed below it.
    /// </summary>
    public IEnumerator<Wait> OnSale() =>
        Open(new PremiumBundlePopupData(
            Bundle("toucan", Running("toucan"), ("CONSUMABLE_ShardToucan", 30), ("BACK_Backpack", 1))));
}

/// <summary>The machete.</summary>
public sealed class PremiumMachetePopupSample() : ShopSample(ScreenType.PremiumMachetePopup)
{
    public IEnumerator<Wait> OnSale() => Open(new PremiumBundlePopupData(Machete()));
}

/// <summary>The otter.</summary>
public sealed class PremiumOtterSalePopupSample() : ShopSample(ScreenType.PremiumOtterSalePopup)
{
    public IEnumerator<Wait> OnSale() => Open(new PremiumBundlePopupData(
        Bundle("otter", Running(), ("CONSUMABLE_ShardOtter", 30), ("PET_FOOD_Feast", 3), ("FOOD_GrilledFish", 5))));
}

/// <summary>The pet food.</summary>
public sealed class PremiumPetFoodSalePopupSample() : ShopSample(ScreenType.PremiumPetFoodSalePopup)
{
    /// <summary>
    /// Unlike the others, this bundle is taken from the catalogue as it is, and First throws if
    /// none of that type is listed.
    /// </summary>
    public IEnumerator<Wait> OnSale() => Open(new PremiumBundlePopupData(Catalogue.Bundles.First(it => it.Type == "pet_food")));
}
