/*
 * Checks that proxies of the runtime's lists and maps act on the object behind them, and that the
 * store sells a product only after it was requested.
 */
using Payment;
using PaymentSDK;
using RuntimeSDK;

namespace ORV.Tests.Shop;

/// <summary>The proxies and what lies behind them.</summary>
public sealed class BridgeTests : ShopTest
{
    [Fact]
    public void AListCrossesTheBridgeInOrderAndACopiedProxySharesIt()
    {
        var list = ConvertUtil.Convert<string, RuntimeSDK.String>(["b", "a"]);
        // The new proxy wraps the same list and copies nothing, so the "c" added through it turns
        // up in the first one.
        new RuntimeSDK.Array(list).Add(new RuntimeSDK.String("c"));

        Assert.Equal(["b", "a", "c"], ConvertUtil.Convert(list));
        // A list wrapped as a map has no such method behind it, and the call fails.
        Assert.Throws<MissingMethodException>(() => new RuntimeSDK.Map(list).Put("key", list));
    }

    [Fact]
    public void TheStoreSellsOnlyWhatItHasListedAndLearnsForWhom()
    {
        Rig.LogIn();
        var payment = Rig.Get<PaymentService>();
        var config = new Config("market", "world", 7);
        Assert.False(payment.Purchase(config, "gems_sack"));

        payment.RequestProducts(["gems_sack", "no_such_thing"]);
        // Product ids are compared with their case.
        Assert.False(payment.Purchase(config, "Gems_Sack"));
        Assert.True(payment.Purchase(config, "gems_sack"));

        var current = QMPurchaseController.GetPurchaseController().GetCurrentPayment()!;
        Assert.Equal(("gems_sack", 7, "market"), (current.GetProductId(), current.GetPlayerId(), current.GetMarketIdentifier()));
        // The unknown product was dropped from the list without an error.
        Assert.Equal("10 doubloons", Assert.Single(PaymentService.GetPurchaseableProducts()).LocalizedPrice);
    }
}
