/*
 * Checks the shop's offers for clashing keys, kind, price and unknown names, and the mystery
 * chests for what they hold against what they cost and show. The chest rules work on loot tables
 * and first finds: GetFinds merges both for the showcase, while GetPrice and GetWorth bring a
 * chest and its drops to one currency. Names are looked up in the lists of KeyCheck.ListKeys.
 */
namespace ORV.Server;

/// <summary>Each offer is one thing, has one kind of price, and names what exists; each chest can keep its promise.</summary>
internal sealed class ShopCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var (packs, offers) = files.Shop;
        var known = KeyCheck.ListKeys(files);
        // The prefixes keep an id from clashing with a type of the same text, while packs and
        // offers share one set of codes. Offers without a code are left out, or their empty codes
        // would count as duplicates.
        var keys = packs.Select(pack => $"code {pack.code}")
            .Concat(offers.Where(offer => offer.Code != "").Select(offer => $"code {offer.Code}"))
            .Concat(offers.SelectMany(offer => new[] { $"id {offer.Id}", $"type {offer.Type}" }));
        // A chest's worth is tested drop by drop, as if the poorest filled every place: a drop
        // worth 5, at least 2 at a time, with a multiplier of 10 makes 100, so a price of 120 is
        // reported.
        return
        [
            .. from key in keys.CountBy(key => key)
               where key.Value > 1
               select $"The shop has the {key.Key} more than once.",
            .. from offer in offers
               where new[] { offer.Items.Count > 0, offer.IsSubscription, offer.Building != "" }.Count(isIt => isIt) != 1
               select $"{offer.Type} has to be either a bundle, a subscription or a building.",
            .. from offer in offers
               where offer.Building == "" && offer.Code != "" == offer.Cost > 0
               select $"{offer.Type} needs either a code in the store or a cost in gems.",
            .. from offer in offers
               where offer.Code == "" && (offer.Gems > 0 || offer.IsSubscription)
               select $"{offer.Type} gives gems outside the store, of which the client would not hear.",
            .. from offer in offers
               from name in offer.Items.Select(item => item.item).Except(known["items"])
                   .Concat(new[] { offer.Building }.Except(known["buildings"].Append("")))
               select $"{offer.Type} names '{name}', which does not exist.",
            .. from chest in files.Profile.mystery_chests
               where chest.showcase_guaranteed_loot?.items.Count >= chest.multiplier
               select $"{chest.type} has no room for anything but what it guarantees.",
            .. from chest in files.Profile.mystery_chests
               from table in files.LootTables.Where(table => table.Source == chest.type)
               from drop in table.Drops
               where GetWorth(files, drop.Item) * drop.Min * chest.multiplier < GetPrice(files, chest)
               select $"{chest.type} costs more than its {drop.Item} is worth.",
            .. from chest in files.Profile.mystery_chests
               from find in GetFinds(files, chest.type!)
               where !chest.showcase_possible_loot!.items.Exists(
                   shown => shown.definition == find.Item && shown.count >= find.Max)
               select $"{chest.type} may hold {find.Max} {find.Item}, and does not show it.",
        ];
    }

    /// <summary>
    /// A first find has a fixed count, which therefore serves as both the least and the most.
    /// </summary>
    private static IEnumerable<Drop> GetFinds(DesignFiles files, string chest) =>
        files.LootTables.Where(table => table.Source == chest).SelectMany(table => table.Drops).Concat(
            from first in files.FirstFinds
            where first.Source == chest
            from item in first.Items
            select new Drop(item.item!, item.count, item.count, 1));

    /// <summary>In shells, for which traders give the same as for gems.</summary>
    private static double GetPrice(DesignFiles files, MysteryChestDefinition chest) =>
        chest.premium + chest.mystery_keys * GetWorth(files, "item_CONSUMABLE_MysteryKey");

    /// <summary>
    /// The item must exist, or this throws. With an offset of 1, a modifier of 0.5 and rarity 2,
    /// gear with a base value of 10 is worth 10 * (1 + 2 * 0.5) = 20.
    /// </summary>
    private static double GetWorth(DesignFiles files, string type)
    {
        var item = files.Profile.items.Find(item => item.type == type)!;
        double rarity = TutorialCheck.CanHaveQualities(item)
            ? files.Profile.sell_rarity_offset + item.rarity * files.Profile.sell_rarity_modifier
            : 1;
        // Coins in the purse are added after the scaling, and only those of the currency that
        // traders pay in.
        return item.base_sell_value * rarity
            + item.purse_reward.Where(coins => coins.type == files.Profile.sell_currency).Sum(coins => coins.amount);
    }
}
