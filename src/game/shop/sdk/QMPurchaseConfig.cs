/*
 * Names the buyer for QMPurchaseController.PurchaseProduct. It starts blank, so set market, world
 * and player before the purchase: PracticeStore copies them into its payment at that moment, and
 * later changes do not reach it.
 */
using RuntimeSDK;

namespace PaymentSDK;

/// <summary>For whom a purchase is made.</summary>
public sealed class QMPurchaseConfig(object? instance) : RuntimeSDK.Object(instance)
{
    public const string ClassName = "com.quillmoor.androidpayment.controller.QMPurchaseConfig";

    public QMPurchaseConfig() : this(Create(ClassName)) { }

    public void SetMarket(string? market) => Call("setMarket", market);
    public void SetWorld(string? world) => Call("setWorld", world);
    public void SetPlayerId(Integer playerId) => Call("setPlayerId", playerId);
    public string? GetMarket() => Call<string?>("getMarket");
    public string? GetWorld() => Call<string?>("getWorld");
    public Integer GetPlayerId() => new(Call("getPlayerId"));
}
