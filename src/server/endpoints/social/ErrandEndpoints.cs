/*
 * Keeps a set of errands in the player's State.Errands, each asking for two items and paying in
 * shells and co-op coins. List renews the set when its time is up and marks which slots are open;
 * Fulfil trades the items for the reward; both refreshes pay first, then renew and answer through
 * List. Whether a slot is open depends on the number of friends and is worked out by IsUnlocked
 * from the slot's position in the balancing.
 */
using static ORV.Models.CharacterModel.Freemium;
using RecipeMaterial = ORV.Models.BalancingModel.RecipeDefinition.Material;

namespace ORV.Server;

/// <summary>Errands for friends: two kinds of items against shells and co-op coins.</summary>
internal static class ErrandEndpoints
{
    private const double SpecialChance = 0.2;
    private const int SpecialFactor = 2;
    private const int CoinsPerErrand = 2;

    public static void Map(Routes routes)
    {
        routes.Serve("/errandtrader/list", List);
        routes.Book<Identifier>("/errandtrader/buy", Fulfil);
        routes.Book("/errandtrader/refresh", RefreshWithPremium);
        routes.Book("/errandtrader/refreshFree", RefreshForFree);
    }

    private static GodMessage List(Player player)
    {
        // Written as a negation because a comparison with null is false: a player without errands
        // gets a set here too, which a plain "<=" would miss.
        if (!(player.State.Errands?.next_refresh > player.LocalNow))
            Renew(player);

        // Friends may have come or gone since the set was made, so the flags are worked out anew
        // for each answer.
        foreach (var slot in player.State.Errands!.errand_slots)
            slot.is_unlocked = IsUnlocked(player, slot);
        return new GodMessage { message_errand_trader = player.State.Errands };
    }

    /// <summary>An errand that the client still shows can be fulfilled, also when new ones are due.</summary>
    private static void Fulfil(Player player, Identifier request)
    {
        // A player who has no errands yet is refused like one who names an unknown slot.
        var slot = (player.State.Errands?.errand_slots ?? [])
            .Require(slot => slot.slot_id == request.id, ErrorCodes.SlotNotFound);
        var offer = slot.offer!;
        // The number of friends is checked now, since the stored is_unlocked is only as recent as
        // the last list.
        Refusal.Unless(IsUnlocked(player, slot), ErrorCodes.SlotLocked);
        Refusal.Unless(!offer.is_sold_out, ErrorCodes.OfferSoldOut);

        // The two demands are recast as recipe materials, so that the backpack can be searched as
        // it is for a recipe. RequireMaterials comes before the removal and the reward, so too few
        // items end the request with nothing taken or paid.
        var demands = player.Models.ConvertItems([offer.first_demand!, offer.second_demand!])
            .Select(item => new RecipeMaterial { ItemDefinition = item.ItemDefinition, Count = item.Count });
        player.Belongings.Remove(player.Belongings.RequireMaterials(demands, ErrorCodes.TooFewItems));
        player.Purse.AddAll(offer.currency_rewards);
        offer.is_sold_out = true;
        player.Quests.Count(QuestType.DAILY_ERRAND_COMPLETED);
        player.Quests.Count(QuestType.ACHIEVEMENT_ERRAND_COMPLETED);
    }

    private static GodMessage RefreshWithPremium(Player player)
    {
        player.Purse.PayPremium(GetDefinition(player).RefreshCost);
        Renew(player);
        // Renew leaves is_unlocked unset, so the answer has to go through List.
        return List(player);
    }

    private static GodMessage RefreshForFree(Player player)
    {
        player.Purse.PayFreeUse(FreemiumType.ERRANDTRADER_REFRESH);
        Renew(player);
        return List(player);
    }

    /// <summary>
    /// Replaces the whole set, sold-out marks included. The next refresh is moved from server time
    /// to local time, as List compares it with LocalNow: if the server is at 1000, the player at
    /// 4600 and the refresh due at 2000, 5600 is stored.
    /// </summary>
    private static void Renew(Player player)
    {
        var definition = GetDefinition(player);

        // The client holds this time against the clock on the player's wall.
        long next = TraderEndpoints.GetNextRefresh(player, definition.RefreshTimes) + player.LocalNow - player.Now;
        // The slot's id is its index in FriendsNeededPerSlot, and IsUnlocked relies on that.
        var slots = definition.FriendsNeededPerSlot
            .Select((_, index) => new ErrandSlot { slot_id = index, offer = MakeOffer(player) });
        player.State.Errands = new ErrandTrader { definition = definition.Type, next_refresh = next }
            .With(errands => errands.errand_slots, slots);
    }

    private static ErrandOffer MakeOffer(Player player)
    {
        var demands = player.ItemMaker.RollDifferent(GameDesign.ErrandTrader, 2).ConvertAll(items => items[0]);
        // The reward follows from what the demanded items would sell for. Items worth 12 together
        // and a multiplier of 3 give 36 shells and 2 coins, or 72 shells and 4 coins for a special
        // errand.
        int worth = player.Models.ConvertItems(demands).Sum(item => PriceRules.GetSellValue(player.Balancing, item));
        int shells = worth * GetDefinition(player).RewardShellMultiplier;
        bool isSpecial = player.Random.NextDouble() < SpecialChance;
        int factor = isSpecial ? SpecialFactor : 1;
        Currency[] rewards =
        [
            new() { type = player.Balancing.GeneralSellCurrency, amount = factor * shells },
            new() { type = GameDesign.CoopCoins, amount = factor * CoinsPerErrand },
        ];
        return new ErrandOffer
        {
            first_demand = demands[0],
            second_demand = demands[1],
            is_special_errand = isSpecial,
            errand_offerand = player.Companions.PickFriend(),
        }.With(offer => offer.currency_rewards, rewards);
    }

    /// <summary>
    /// With needs of 0, 3 and 5 friends, a player with four friends has slots 0 and 1 open. An id
    /// beyond the list counts as needing none.
    /// </summary>
    private static bool IsUnlocked(Player player, ErrandSlot slot) =>
        player.State.Friends.Count >= GetDefinition(player).FriendsNeededPerSlot.ElementAtOrDefault(slot.slot_id);

    private static BalancingModel.FriendErrandDefinition GetDefinition(Player player) =>
        player.Balancing.GetFriendErrand(GameDesign.ErrandTrader);
}
