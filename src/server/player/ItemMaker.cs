namespace ORV.Server;

/// <summary>Brings new items into the world, each under an id that the player has never had.</summary>
internal sealed class ItemMaker(Player player)
{
    private const double PrefixChance = 0.5;
    private const double SuffixChance = 0.2;

    /// <summary>One stack, or single pieces when the item does not stack. Equipment gets its qualities by luck.</summary>
    public List<Item> Make(string type, int count, bool isPlain = false) => player.Balancing.GetItem(type).IsStackable
        ? [MakeStack(type, count, isPlain)]
        : [.. Enumerable.Range(0, count).Select(_ => MakeStack(type, 1, isPlain))];

    public List<Item> Make(IEnumerable<Ingredient> rewards) =>
        [.. rewards.SelectMany(reward => Make(reward.item!, reward.count))];

    /// <summary>What waits for a player who has never been at the source, if anything does.</summary>
    public List<Item> MakeFirstFind(string source)
    {
        if (FindFirst(source) is not { Items: [.., var last] items })
            return [];

        var find = items.Find(find => !player.Belongings.Has(find.item!)) ?? last;
        return Make(find.item!, find.count, isPlain: true);
    }

    /// <summary>What a recipe yields. The first piece of equipment turns out well.</summary>
    public List<Item> Craft(BalancingModel.RecipeDefinition recipe)
    {
        var items = recipe.Result.SelectMany(result => Make(result.ItemDefinition.Type, result.Count)).ToList();
        if (items.Find(IsEquippable) is { } piece && FindFirst(FirstFind.Crafting) is { } first)
        {
            piece.suffix = first.Suffix;
            piece.durability = GetMaxDurability(piece);
            player.State.FirstFinds.Add(FirstFind.Crafting);
        }

        return items;
    }

    /// <summary>All the draws that the source's loot table grants.</summary>
    public List<Item> Roll(string source) =>
        [.. Enumerable.Range(0, player.Design.LootTables[source].Draws).SelectMany(_ => Make(Draw(source, except: [])))];

    /// <summary>Draws of which no two are the same item, for as long as the table has others.</summary>
    /// <param name="present">The types of what lies beside them.</param>
    public List<List<Item>> RollDifferent(string source, int count, params IEnumerable<string?> present)
    {
        var drawn = player.Design.LootTables[source].Drops.Where(drop => present.Contains(drop.Item)).ToList();
        int before = drawn.Count;
        while (drawn.Count < before + count)
            drawn.Add(Draw(source, except: drawn));
        return drawn.Skip(before).Select(Make).ToList();
    }

    private List<Item> Make(Drop drop) => Make(drop.Item, player.Random.Next(drop.Min, drop.Max + 1), drop.IsPlain);

    /// <summary>What would be turned into shells at once comes only when there is nothing else.</summary>
    private Drop Draw(string source, List<Drop> except)
    {
        var all = player.Design.LootTables[source].Drops;
        var others = all.Except(except).ToList() is { Count: > 0 } rest ? rest : all;
        var useful = others.FindAll(drop => !player.Belongings.IsOfNoUse(drop.Item));
        return PickByWeight(useful.Count > 0 ? useful : others, drop => drop.Weight);
    }

    private FirstFind? FindFirst(string source) =>
        player.State.FirstFinds.Contains(source) ? null : player.Design.FirstFinds.GetValueOrDefault(source);

    private bool IsEquippable(Item item) => player.Balancing.GetItem(item.definition!).IsEquippable;

    private int GetMaxDurability(Item item) => player.Models.ConvertItemToInventoryItem(item).GetMaxDurability();

    private Item MakeStack(string type, int count, bool isPlain)
    {
        var item = new Item { id = player.NewId(), definition = type, count = count };
        if (IsEquippable(item))
        {
            item.level = player.State.Level;
            item.prefix = RollQuality(ItemQualityDefinition.Category.PREFIX, isPlain ? 0 : PrefixChance);
            item.suffix = RollQuality(ItemQualityDefinition.Category.SUFFIX, isPlain ? 0 : SuffixChance);
        }

        item.durability = GetMaxDurability(item);
        return item;
    }

    /// <summary>Each step of rarity halves a quality's chance.</summary>
    private string RollQuality(ItemQualityDefinition.Category category, double chance)
    {
        var qualities = player.Design.Profile.item_qualities.FindAll(quality => quality.category == category);
        return qualities.Count > 0 && player.Random.NextDouble() < chance
            ? PickByWeight(qualities, quality => Math.Pow(0.5, quality.rarity)).type!
            : "";
    }

    private T PickByWeight<T>(List<T> choices, Func<T, double> getWeight)
    {
        double rest = player.Random.NextDouble() * choices.Sum(getWeight);
        foreach (var choice in choices)
        {
            rest -= getWeight(choice);
            if (rest < 0)
                return choice;
        }

        return choices[^1];
    }
}
