using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>The shop, the store's window and the mystery chests.</summary>
public static class InTheShop
{
    public static readonly Element Bar = Widget("IslandMapHud", "shop_btn");
    public static readonly Element Open = Widget("IslandMapHud", "gems_btn");
    public static readonly Element Close = Widget("PaymentShop", "close_btn");
    public static readonly Element GemsTab = Widget("PaymentShop", "gems_tab");
    public static readonly Element Buy = Widget("StoreWindow(Clone)", "buy_btn");
    public static readonly Element Cancel = Widget("StoreWindow(Clone)", "cancel_btn");
    public static readonly Element Thanks = Widget("PurchaseCompletePopup", "ok_btn");

    public static readonly Element OpenChests = Widget("IslandMapHud", "chests_btn");
    public static readonly Element Chest = Widget("MysteryChestShop", "MysteryChestEntry(Clone)");
    public static readonly Element ChestNext = Widget("MysteryChestOpen", "next_btn");
    public static readonly Element ChestDone = Widget("MysteryChestOpen", "done_btn");

    /// <summary>The button on the card of a pack, by its code, or of an offer, by its type.</summary>
    public static Element Card(string name) => Widget("PaymentShop", "content", name, "buy_btn");
}
