/*
 * Buys bundles, building sales and subscriptions as a player does, from the shop or from the map,
 * and checks what they cost, what arrives and when they vanish. OpensShop or StartsOnTheMap sets
 * the scene, taps make the purchase, and AssertBothSidesHold compares the gems of game and server.
 * Which offers are on sale depends on the day since the start, so tests jump the clock to a day
 * that has the one they need. OffersComeAndGoOnTimeWhileTheShopIsOpen holds the calendar of the
 * first two weeks.
 */
using static ORV.Tests.Element;
using static ORV.Views.PaymentShopView;

namespace ORV.Tests.Shop;

/// <summary>The offers of the server's data, on their cards, in their popups and on the map.</summary>
public sealed class OfferTests : ShopTest
{
    /// <summary>
    /// The rig's clock starts 15 hours before the day changes. The span still fits after jumps by
    /// whole days.
    /// </summary>
    private static readonly TimeSpan UntilMidnight = TimeSpan.FromHours(15);

    /// <summary>
    /// Gems are what the purse gains: 30 come with the kit, none with the toucan, and the machete
    /// costs 60. Days 0, 3 and 11 are days on which the bundle is offered.
    /// </summary>
    [Theory]
    [InlineData(0, "castaway_kit", "PremiumBundlePopup", 30, "1 Backpack, 6 MysteryKey, 5 Salve")]
    [InlineData(11, "toucan", "PremiumPetSalePopup", 0, "30 ShardToucan, 1 Backpack")]
    [InlineData(3, "machete", "PremiumMachetePopup", -60, "1 Machete, 3 PatchKit, 5 Bandage")]
    public void AOneTimeBundleSellsOnceAndComesByMail(int day, string type, string popup, int gems, string goods)
    {
        Rig.ChangesAccount(state => state["premium"] = 1000);
        OpensShop(ShopTab.SpecialOffer, day);
        Rig.Taps(InTheShop.Card(type));
        Rig.Rest(TimeSpan.FromSeconds(1));

        // None of them has ever cost more.
        Rig.SeesNo(Widget(popup, "former_price"));
        Rig.Taps(Widget(popup, "buy_btn"));
        // What is not paid for in gems goes through the store, which asks once more.
        if (gems >= 0)
            Rig.Taps(InTheShop.Buy);
        Rig.Taps(InTheShop.Thanks);
        Rig.Rest(TimeSpan.FromSeconds(4));

        Assert.Equal(ScreenType.None, Ui.GetActivePopupType());
        Rig.SeesNo(InTheShop.Card(type));
        Assert.Equal(goods, string.Join(", ", Mail()));

        // The popup had taken the store over.
        Rig.Taps(InTheShop.GemsTab);
        // An ordinary purchase afterwards shows that the shop hears from the store again.
        Buys("gems_handful");
        WatchesGemsArrive();
        // For the machete this is 1000 - 60 = 940 and the handful on top.
        AssertBothSidesHold(1000 + gems + Handful);
        Assert.DoesNotContain(Rig.Models.Get<PaymentProductListModel>().Bundles, bundle => bundle.Type == type);
    }

    [Theory]
    [InlineData("pet_food", "PremiumPetFoodSalePopup", "buy_btn", 35)]
    [InlineData("otter", "PremiumOtterSalePopup", "buy_btn", 180)]
    [InlineData("keys", "Confirmation", "premium_btn", 30)]
    public void APermanentBundleSellsUntilTheGemsRunOut(string type, string popup, string button, int cost)
    {
        OpensShop(ShopTab.SpecialOffer);
        // One round more than the purse can pay for. With 100 gems and a cost of 30, three sales
        // would go through, the fourth would end at the popup for too few gems, and 10 would be
        // left.
        for (int bought = 0; bought <= Purse / cost; bought++)
        {
            Rig.Taps(InTheShop.Card(type));
            Rig.Taps(Widget(popup, button));
            Rig.Taps(bought < Purse / cost ? InTheShop.Thanks : Widget("NotEnoughPremiumPopup", "shop_btn"));
        }

        // The button of that popup has led to the shelf where gems are sold.
        Rig.Sees(InTheShop.Card("gems_handful"));
        AssertBothSidesHold(Purse % cost);
    }

    [Theory]
    [InlineData("pet_food", "PremiumPetFoodSalePopup", "buy_btn")]
    [InlineData("machete", "PremiumMachetePopup", "buy_btn")]
    [InlineData("keys", "Confirmation", "premium_btn")]
    [InlineData("storage_sale", "PremiumBuildingSalePopup", "buy_btn")]
    public void ARefusedPurchaseTakesNoGemsAndSaysSo(string type, string popup, string button)
    {
        // On day 3 the machete and the storage are both on sale, next to the permanent bundles.
        OpensShop(ShopTab.SpecialOffer, day: 3);
        Rig.Line.Refuse("/paymentProduct/buyOffer", "premium/buy/cant_afford");

        Rig.Taps(InTheShop.Card(type));
        Rig.Taps(Widget(popup, button));

        Rig.Sees(Widget("Error").Saying("Nothing was charged."));
        Assert.NotEmpty(Rig.TakeErrors());
        Assert.False(Ui.IsVisible(ScreenType.PurchaseCompletePopup));
        AssertBothSidesHold(Purse);
        Assert.Empty(Mail());
    }

    [Fact]
    public void WhoeverTakesTooLongOverAnOfferIsToldThatItIsOver()
    {
        OpensShop(ShopTab.SpecialOffer);
        // The otter is on sale for good, so it is given an end four days from now, and the jump of
        // seven days passes it while the popup is open.
        var product = Rig.Models.Get<PaymentProductListModel>().Bundles.Find(bundle => bundle.Type == "otter")!.Product;
        (product.StartDate, product.EndDate) = (Rig.Now.UtcDateTime, Rig.Now.UtcDateTime.AddDays(4));
        Rig.Taps(InTheShop.Card("otter"));
        Rig.Jump(TimeSpan.FromDays(7));

        Rig.Taps(Widget("PremiumOtterSalePopup", "buy_btn"));

        Rig.Sees(Widget("Error").Saying("Nothing was charged."));
        AssertBothSidesHold(Purse);
    }

    [Fact]
    public void ABuildingOnSaleCostsItsDiscountedPriceOnce()
    {
        OpensShop(ShopTab.SpecialOffer, day: 2);
        Rig.Taps(InTheShop.Card("storage_sale"));
        Rig.Sees(Widget("PremiumBuildingSalePopup", "gain").Saying("+15"));
        Rig.Sees(Widget("PremiumBuildingSalePopup", "tag").Saying("25%"));
        Rig.Taps(Widget("PremiumBuildingSalePopup", "buy_btn"));

        Rig.SeesNo(InTheShop.Card("storage_sale"));
        // The tag of 25% and the price agree: 30 is what remains of 40.
        AssertBothSidesHold(Purse - 30);
        var hold = Rig.Get<BalancingService>().GetBuildingDefinition("building_t1_premiumstorage");
        Assert.Equal(1, Rig.Get<CampService>().GetBuildingLevel(hold));
    }

    [Fact]
    public void ABuildingOfferThatDoesNotFitClosesAndIsAnErrorUnlessItHasJustBeenBought()
    {
        OpensShop(ShopTab.SpecialOffer, day: 2);
        // Taken before the purchase, as the offer must be shown again after its card has gone.
        var offer = Rig.Models.Get<PaymentProductListModel>().BuildingOffers.Find(offer => offer.Type == "storage_sale");
        Rig.Taps(InTheShop.Card("storage_sale"));
        Rig.Taps(Widget("PremiumBuildingSalePopup", "buy_btn"));
        Rig.SeesNo(InTheShop.Card("storage_sale"));

        // The level on offer has just been built. The popup closes without an error, since this
        // can happen to a player who did nothing wrong.
        Ui.Show(ScreenType.PremiumBuildingSalePopup, offer);
        Rig.SeesNo(Widget("PremiumBuildingSalePopup"));
        Assert.Empty(Rig.TakeErrors());

        // Now the offer is two levels above the one just built, so it does not follow on from it,
        // and that is reported as an error in the data.
        offer!.BuildingLevel += 2;
        Ui.Show(ScreenType.PremiumBuildingSalePopup, offer);
        Rig.SeesNo(Widget("PremiumBuildingSalePopup"));
        Assert.Contains("invalid building offer: storage_sale", Assert.Single(Rig.TakeErrors()));
    }

    [Fact]
    public void OffersComeAndGoOnTimeWhileTheShopIsOpen()
    {
        OpensShop(ShopTab.SpecialOffer);
        var shelf = Rig.World.Scenes.FindComponents<Views.ShopTabs.SpecialOfferContentView>().Single().Container.Transform;
        List<string> days = [];
        // Ten seconds before midnight. Each round looks 6 seconds before it and 6 seconds after
        // it, and 4 + 12 seconds and the jump make exactly one day.
        Rig.Jump(UntilMidnight - TimeSpan.FromSeconds(10));
        for (int day = 0; day < 14; day++)
        {
            Rig.Rest(TimeSpan.FromSeconds(4));
            string before = Timed();
            // What is on the shelf at the end of a day must be what was there at its beginning, so
            // offers change at midnight alone.
            Assert.True(day == 0 || before == days[^1], $"Day {day} ends with {before}.");
            Rig.Rest(TimeSpan.FromSeconds(12));
            days.Add(Timed());
            Rig.Jump(TimeSpan.FromDays(1) - TimeSpan.FromSeconds(16));
        }

        // The first entry is for day 1, as it is taken after the first midnight. Day 3 is
        // therefore the third entry, "machete storage_sale".
        Assert.Equal(
            [
                "castaway_kit", "castaway_kit storage_sale", "machete storage_sale", "machete storage_sale", "machete", "",
                "shelter_sale", "shelter_sale", "shelter_sale", "", "toucan water_sale", "toucan water_sale", "", "castaway_kit",
            ],
            days);

        // The permanent cards are left out. The order is that of the shelf, so it is checked too.
        string Timed() =>
            string.Join(' ', shelf.Children.ToArray().Select(card => card.Name).Except(["keys", "tools", "pet_food", "otter"]));
    }

    [Fact]
    public void TheMapShowsTheTwoOffersThatEndFirstUntilTheyDo()
    {
        Rig.Jump(TimeSpan.FromDays(2));
        StartsOnTheMap();
        // Without the feature flag the bundles are not shown on the map, though two are on sale.
        Assert.Empty(Buttons());

        Rig.Models.Set(new FeatureFlagModel(0, [new("premium_upsell_offers", true)]));
        Rig.Get<PaymentOfferService>().Announce();
        Assert.Equal(["castaway_kit", "storage_sale"], Buttons());

        // In its last minute the kit carries a note. The seconds spent since the start, and the
        // minute of rest below, then take the clock past midnight.
        Rig.Jump(UntilMidnight - TimeSpan.FromMinutes(1));
        Rig.Sees(Widget("castaway_kit", "note", "bubble"));
        Rig.Taps(Widget("castaway_kit", "offer_btn"));
        Rig.Rest(TimeSpan.FromMinutes(1));

        // The popup was left open when its offer ended, and must not sell any more.
        Assert.False(Rig.World.Scenes.FindComponents<PremiumBundlePopupView>().Single().PurchaseButton.Interactable);
        // The kit has ended and the machete moves up behind the storage, which ends sooner.
        Assert.Equal(["storage_sale", "machete"], Buttons());
    }

    [Fact]
    public void ASubscriptionFromTheMapSellsOnceAndPaysOnEachLaterDayUntilItEnds()
    {
        // Day 10 has no timed bundle in the shop's calendar.
        Rig.Jump(TimeSpan.FromDays(10));
        StartsOnTheMap();
        Rig.Taps(Widget("Subscriptions.fortnight", "offer_btn"));
        Rig.Rest(TimeSpan.FromSeconds(1));
        Rig.Taps(Widget("PremiumSubscriptionPopup", "buy_btn"));
        Rig.Taps(InTheShop.Buy);
        WatchesGemsArrive();
        Assert.Empty(Buttons());
        Assert.False(Ui.IsAnyScreenOrPopupOpen() || Rig.Get<SubscriptionService>().HasClaimable());
        // Sent past the game's own check, so that it is the server that must pay nothing more for
        // the first day, whose 5 gems came with the purchase.
        Rig.Send(RequestMapping.subscriptionClaim(new() { id = -1 }));
        AssertBothSidesHold(Purse + 5);

        // The game is closed over midnight, and the second day's gems wait in a popup at the next
        // start.
        Rig.Kill().Jump(UntilMidnight);
        Rig.Start().Taps(Widget("CollectPremiumFromSubscriptionPopup", "claim_btn"));
        Rig.PlayUntil(() => !Ui.IsVisible(ScreenType.CollectPremiumFromSubscriptionPopup));
        AssertBothSidesHold(Purse + 10);

        // The subscription has ended by now, and the days on which nobody claimed are not paid
        // afterwards.
        Rig.Jump(TimeSpan.FromDays(14));
        Assert.Equal(0, Rig.Get<SubscriptionService>().ClaimAll());
        AssertBothSidesHold(Purse + 10);
    }

    [Fact]
    public void TheCardOfASubscriptionSellsAgainWhenItHasRunOut()
    {
        OpensShop(ShopTab.Subscriptions);
        Buys("Subscriptions.week");
        WatchesGemsArrive();
        Rig.SeesNo(InTheShop.Card("Subscriptions.week"));

        Rig.Jump(TimeSpan.FromDays(7));
        // Gives the open shop time to notice the end and bring the card back.
        Rig.Rest(TimeSpan.FromSeconds(3));
        Buys("Subscriptions.week");
        WatchesGemsArrive();

        // Two purchases with 3 gems at once for each. Nothing was claimed on the days between.
        AssertBothSidesHold(Purse + 6);
    }

    private void StartsOnTheMap()
    {
        // The rest lets popups that belong to the start come up first, so that the next line
        // closes them too.
        Rig.Start().Rest(TimeSpan.FromSeconds(2));
        Ui.HideAllScreensAndPopups();
    }

    private List<string> Buttons() =>
        [.. Rig.World.Scenes.FindComponents<SpecialOfferButton>().Select(button => button.Offer!.Type)];
}
