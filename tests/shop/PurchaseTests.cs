/*
 * Drives whole purchases through the shop's widgets, with a practice store and a server connection
 * that can each be made to fail. A test opens the shop, sets a fault on Store or on Rig.Line,
 * buys, and then compares the balance with Purse plus what was credited. AssertBothSidesHold does
 * that for client and server together. A fault must be set before the step it is to hit and
 * cleared before the retry, and expected errors are taken from the rig as they occur.
 */
using ORV.Store;
using static ORV.Tests.Element;
using static ORV.Views.PaymentShopView;

namespace ORV.Tests.Shop;

/// <summary>A purchase in the store is credited once or not at all, whatever happens on its way.</summary>
public sealed class PurchaseTests : ShopTest
{
    [Fact]
    public void GemsAreBoughtFromTheMapByClicks()
    {
        Rig.Start().Taps(InTheShop.Bar);
        Rig.Taps(InTheShop.Open);
        Rig.Taps(InTheShop.GemsTab);
        Buys("gems_handful");
        WatchesGemsArrive();
        Buys("gems_pouch");
        WatchesGemsArrive();
        // The pouch is sold once: its card is gone after the purchase, while the handful can be
        // bought again.
        Rig.SeesNo(InTheShop.Card("gems_pouch"));
        Buys("gems_handful");
        WatchesGemsArrive();
        Rig.Taps(InTheShop.Close);

        // 250 + 2 * 5 + 10 = 270, so the pouch brings 10 gems.
        AssertBothSidesHold(Purse + 2 * Handful + 10);
        // Sent past the shop, a second pouch is still refused by the server, which leaves one
        // error to take.
        Assert.False(Rig.Send(RequestMapping.storeConfirm(new() { type = "gems_pouch" })));
        Assert.Single(Rig.TakeErrors());
    }

    [Fact]
    public void CancelChangesNothing()
    {
        OpensShop();
        Rig.Taps(InTheShop.Card("gems_handful"));
        Rig.Taps(InTheShop.Cancel);

        Assert.DoesNotContain("/store/confirm", Rig.Line.Paths);
        AssertBothSidesHold(Purse);
    }

    [Theory]
    [InlineData(StoreFault.Unreachable, "FailedToConnectEvent", ScreenType.Confirmation)]
    [InlineData(StoreFault.NoProducts, "ProductsRequestFailedEvent", ScreenType.Confirmation)]
    [InlineData(StoreFault.Declines, "FailedEvent", ScreenType.Error)]
    public void AStoreThatFailsSaysSoAndChangesNothing(StoreFault fault, string line, ScreenType popup)
    {
        Rig.LogIn();
        // The fault is set after login and before the shop opens, because two of the three faults
        // already show while the shop loads. Just Declines needs a purchase to come out.
        Store.Fault = fault;
        Ui.Show(ScreenType.PaymentShop, ShopTab.Premium);
        if (fault == StoreFault.Declines)
            Buys("gems_handful");

        Rig.PlayUntil(() => Ui.IsVisible(popup));
        Assert.Contains(line, Assert.Single(Rig.TakeErrors()));
        AssertBothSidesHold(Purse);
    }

    [Theory]
    [InlineData("ok_btn", Purse + Handful)]
    [InlineData("cancel_btn", Purse)]
    public void APurchaseThatBreaksOffIsFinishedOrDropped(string answer, int gems)
    {
        OpensShop();
        BreaksOff("gems_handful");
        Rig.Taps(Widget("Confirmation", answer));

        AssertBothSidesHold(gems);
    }

    [Fact]
    public void AnInterruptedPurchaseComesBeforeTheNextAndCreditsItsOwnProduct()
    {
        OpensShop();
        BreaksOff("gems_handful");
        // Hiding the popup leaves the interrupted order unanswered, so it is still open when the
        // next card is tapped.
        Ui.HideAllPopups();
        Rig.Taps(InTheShop.Card("gems_hoard"));
        Rig.Taps(Widget("Confirmation", "ok_btn"));

        // The tap was on the hoard, but the confirmation finishes the older order: 250 + 5 = 255.
        AssertBothSidesHold(Purse + Handful);
    }

    [Fact]
    public void ABundleThatBreaksOffIsFinishedInItsPopup()
    {
        OpensShop(ShopTab.SpecialOffer);
        Rig.Taps(InTheShop.Card("castaway_kit"));
        Store.Fault = StoreFault.BreaksOff;
        Rig.Rest(TimeSpan.FromSeconds(1));
        Rig.Taps(Widget("PremiumBundlePopup", "buy_btn"));
        Rig.Taps(InTheShop.Buy);
        Rig.Sees(Widget("Confirmation", "ok_btn"));
        // The store has to work again before ok is tapped, or the retry would break off too.
        Store.Fault = StoreFault.None;
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Taps(InTheShop.Thanks);
        WatchesGemsArrive();

        Assert.Single(Rig.TakeErrors());
        Assert.Equal(ScreenType.None, Ui.GetActivePopupType());
        AssertBothSidesHold(Purse + 30);
    }

    /// <summary>
    /// Each round kills the game a different number of frames after buying, from 0 to 9. The
    /// balance carries over, so a round's result is checked when the next one opens the shop, and
    /// the last round's after the loop.
    /// </summary>
    [Fact]
    public void AGameThatIsKilledInAnyFrameHasTheGemsOnceIfTheStoreHadConfirmed()
    {
        int expected = Purse;
        for (int frames = 0; frames < 10; frames++)
        {
            OpensShop();
            Assert.Equal(expected, Gems);
            // Paths of earlier rounds would otherwise count as a confirmation in this one.
            Rig.Line.Forget();
            Buys("gems_handful");
            Rig.Step(frames);
            // Once the confirmation has gone out, the gems are owed even though the game dies: 250
            // becomes 255. Before that, nothing is.
            expected += Rig.Line.Paths.Contains("/store/confirm") ? Handful : 0;
            Rig.Kill().RestartServer();
        }

        Rig.LogIn();
        AssertBothSidesHold(expected);
    }

    [Fact]
    public void AnOrderThatWasLeftOpenIsSettledAtTheNextStart()
    {
        OpensShop();
        BreaksOff("gems_handful");
        Rig.Kill().RestartServer();
        Rig.LogIn();

        AssertBothSidesHold(Purse + Handful);
    }

    [Theory]
    [InlineData("/store/confirm")]
    [InlineData("/store/settle")]
    public void ALostAnswerCreditsOnce(string path)
    {
        OpensShop();
        Rig.Line.LoseAnswer(path);
        Buys("gems_handful");
        Rig.PlayUntil(() => Gems > Purse);

        // The request goes out twice, once for the lost answer and once as a repeat, yet just 5
        // gems are added.
        Assert.Equal(2, Rig.Line.Paths.Count(sent => sent == path));
        AssertBothSidesHold(Purse + Handful);
    }

    [Fact]
    public void AnAnswerThatComesWhenTheShopHasClosedIsCredited()
    {
        OpensShop();
        Rig.Line.IsHeld = true;
        Buys("gems_handful");
        Ui.Hide(ScreenType.PaymentShop);
        Rig.Step(30);
        Rig.Line.IsHeld = false;

        AssertBothSidesHold(Purse + Handful);
    }

    [Fact]
    public void ALineThatIsCutUnderAnOffersPopupCreditsOnceWhenItIsBack()
    {
        OpensShop(ShopTab.SpecialOffer);
        Rig.Taps(InTheShop.Card("castaway_kit"));
        Rig.Rest(TimeSpan.FromSeconds(1));
        Rig.Taps(Widget("PremiumBundlePopup", "buy_btn"));
        Rig.Line.IsCut = true;
        Rig.Taps(InTheShop.Buy);
        Rig.PlayUntil(() => Ui.IsVisible(ScreenType.Connect));
        Rig.Line.IsCut = false;
        Rig.Taps(InTheShop.Thanks);
        WatchesGemsArrive();

        // Counts the items in the purchase letters, not the letters.
        Assert.Equal(3, Mail().Count);
        AssertBothSidesHold(Purse + 30);
    }

    [Fact]
    public void TheServerCreditsOnlyWhatItsStoreHasConfirmed()
    {
        Rig.LogIn();
        // The order matters: settling fails before any confirmation, and the hoard still fails
        // after the handful is confirmed. Settling the handful twice is accepted twice but
        // credited once, giving 255.
        bool[] taken =
        [
            Rig.Send(RequestMapping.storeSettle(new() { type = "gems_hoard" })),
            Rig.Send(RequestMapping.storeConfirm(new() { type = "toucan" })),
            Rig.Send(RequestMapping.paymentProductBuyOffer(new() { type = "castaway_kit" })),
            Rig.Send(RequestMapping.storeConfirm(new() { type = "gems_handful" })),
            Rig.Send(RequestMapping.storeSettle(new() { type = "gems_hoard" })),
            Rig.Send(RequestMapping.storeSettle(new() { type = "gems_handful" })),
            Rig.Send(RequestMapping.storeSettle(new() { type = "gems_handful" })),
        ];

        Assert.Equal([false, false, false, true, false, true, true], taken);
        Assert.Equal(4, Rig.Settle().TakeErrors().Count);
        Rig.Kill().LogIn();
        Assert.Equal(Purse + Handful, Gems);
    }

    /// <summary>
    /// Needs an open shop. Returns with the confirmation popup showing, its error already taken and
    /// the store working again, so the caller decides how the order ends.
    /// </summary>
    private void BreaksOff(string card)
    {
        Store.Fault = StoreFault.BreaksOff;
        Buys(card);
        Rig.Sees(Widget("Confirmation", "ok_btn"));
        Assert.Contains("FailedAsRestorableEvent", Assert.Single(Rig.TakeErrors()));
        Store.Fault = StoreFault.None;
    }
}
