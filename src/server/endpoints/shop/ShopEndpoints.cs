/*
 * Sells mystery chests and gem offers, and passes subscription requests on to the player's
 * Shopping. Both purchases follow one order: look the article up, refuse if it is not for sale,
 * take the payment, then hand out the goods. A chest is rolled here and its items are returned for
 * the reveal, while the contents of an offer are left to Shopping.Deliver.
 */
namespace ORV.Server;

/// <summary>Mystery chests, the offers that cost gems, and the daily gems of subscriptions.</summary>
internal static class ShopEndpoints
{
    /// <summary>The client has paid when it asks, so an offer that ends meanwhile is still honoured.</summary>
    private const long GraceSeconds = 60;

    public static void Map(Routes routes)
    {
        routes.Serve("/paymentProduct/list", player => new() { message_payment_product_list = player.Shopping.ToWire() });
        routes.Book<EntityIdentifier>("/paymentProduct/buyMysteryChest", OpenChest);
        // A refused purchase is answered with the current offers and camp, so that the client can
        // replace what it shows.
        routes.Book<EntityIdentifier>("/paymentProduct/buyOffer", BuyOffer).OnRefusal = player =>
            new() { message_payment_product_list = player.Shopping.ToWire(), message_camp = player.Camp.ToWire() };
        routes.Serve<Identifier>("/paymentProduct/markAsSeen", MarkAsSeen);
        routes.Serve("/subscription/list", player => new() { message_subscriptions = player.Shopping.GetSubscriptions() });
        routes.Book("/subscription/claim", player => player.Shopping.ClaimSubscriptions());
    }

    /// <summary>The client grants the items one by one as it reveals them, so they travel as a result and not as loot.</summary>
    private static GodMessage OpenChest(Player player, EntityIdentifier request)
    {
        // The chest must also be within the story progress reached, and this is checked before
        // anything is paid.
        var chest = player.Design.Profile.mystery_chests.Require(
            chest => chest.type == request.type && chest.story_progress <= player.State.StoryProgress, ErrorCodes.NotForSale);
        player.Purse.PayPremium(chest.premium);
        player.Purse.PayKeys(chest.mystery_keys);

        var guaranteed = chest.showcase_guaranteed_loot!.items
            .SelectMany(item => player.ItemMaker.Make(item.definition!, item.count));
        var drawn = Enumerable.Range(0, chest.multiplier).SelectMany(_ => player.ItemMaker.Roll(chest.type!));
        // Made before the chest type is added to FirstFinds below, which records that this chest
        // has had its first find.
        var first = player.ItemMaker.MakeFirstFind(chest.type!);
        // The chest yields at most multiplier entries, and the order of joining decides who gets a
        // place: guaranteed items, then the first find, then rolls. With a multiplier of 5, one
        // guaranteed entry and one first find, three rolled entries fit. Sorting comes after the
        // cut, so rarity changes only the order of reveal and not what is won.
        var inOrderOfReveal = guaranteed.Concat(first).Concat(drawn).Take(chest.multiplier)
            .OrderBy(item => player.Models.ConvertItemToInventoryItem(item).GetRarity());
        player.State.FirstFinds.AddOnce(chest.type!);
        var loot = player.Belongings.Grant(inOrderOfReveal);
        player.Quests.Count(QuestType.PROGRESS_MYSTERY_CHEST_OPEN, chest.multiplier, chest.type);
        return new GodMessage { message_loot_result = new LootResult { loot = loot } };
    }

    private static void BuyOffer(Player player, EntityIdentifier request)
    {
        var shopping = player.Shopping;
        var offer = player.Design.Shop.Offers.Require(
            offer => offer.Type == request.type && offer.Code == "", ErrorCodes.NotForSale);
        // The second check asks about the moment a minute ago. An offer that ended 45 seconds ago
        // passes by it, and one that ended 90 seconds ago fails both.
        Refusal.Unless(
            shopping.IsOnSale(offer, player.Now) || shopping.IsOnSale(offer, player.Now - GraceSeconds), ErrorCodes.NotForSale);
        player.Purse.PayPremium(shopping.GetCost(offer));
        shopping.Deliver(offer);
    }

    private static GodMessage MarkAsSeen(Player player, Identifier request)
    {
        // Ids that match no offer are ignored without a refusal, which keeps them out of
        // OffersSeenAt.
        if (player.Design.Shop.Offers.Exists(offer => offer.Id == request.id))
            player.State.OffersSeenAt[request.id] = player.Now;
        return new GodMessage();
    }
}
