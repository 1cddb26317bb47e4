namespace ORV.Server;

/// <summary>The server's side of the store, which takes no money: an order is first confirmed, then settled.</summary>
/// <remarks>An account has one order at a time. One that is left open is settled when the game next starts.</remarks>
internal static class StoreEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Book<EntityIdentifier>("/store/confirm", Confirm);
        routes.Book<EntityIdentifier>("/store/settle", Settle);
        routes.Book("/store/cancel", player => { player.State.StoreOrder = null; });
    }

    private static void Confirm(Player player, EntityIdentifier product)
    {
        player.Shopping.SettleOrder();
        Refusal.Unless(player.Shopping.IsOnSaleInStore(product.type), ErrorCodes.NotForSale);
        player.State.StoreOrder = new StoreOrder { Code = product.type! };
    }

    /// <summary>The client adds the gems itself when it has the answer, so the answer does not tell of them.</summary>
    private static void Settle(Player player, EntityIdentifier product)
    {
        Refusal.Unless(player.State.StoreOrder is { } order && order.Code == product.type, ErrorCodes.NotForSale);
        player.Shopping.SettleOrder();
    }
}
