namespace ORV.Server;

/// <summary>Mystery chests. Nothing is sold for money here, so the lists of offers and subscriptions are empty.</summary>
internal static class ShopEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Book<EntityIdentifier>("/paymentProduct/buyMysteryChest", OpenChest);
        routes.Serve("/paymentProduct/list", _ => new() { message_payment_product_list = new PaymentProductList() });
        routes.Serve("/subscription/list", _ => new() { message_subscriptions = new Subscriptions() });
        routes.Refuse("/paymentProduct/buyOffer", ErrorCodes.NotForSale);
        routes.Acknowledge("/paymentProduct/markAsSeen", "/subscription/claim");
    }

    /// <summary>The client grants the items one by one as it reveals them, so they travel as a result and not as loot.</summary>
    private static GodMessage OpenChest(Player player, EntityIdentifier request)
    {
        var chest = player.Design.Profile.mystery_chests.Require(
            chest => chest.type == request.type && chest.story_progress <= player.State.StoryProgress, ErrorCodes.NotForSale);
        player.Purse.PayPremium(chest.premium);
        player.Purse.PayKeys(chest.mystery_keys);

        var guaranteed = chest.showcase_guaranteed_loot!.items
            .SelectMany(item => player.ItemMaker.Make(item.definition!, item.count * chest.multiplier));
        var drawn = Enumerable.Range(0, chest.multiplier).SelectMany(_ => player.ItemMaker.Roll(chest.type!));
        var loot = player.Belongings.Grant(guaranteed.Concat(drawn));
        player.Quests.Count(QuestType.PROGRESS_MYSTERY_CHEST_OPEN, chest.multiplier, chest.type);
        return new GodMessage { message_loot_result = new LootResult { loot = loot } };
    }
}
