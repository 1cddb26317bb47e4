/*
 * Gives item screens their shared way to be shown and their made-up stacks. ShowOverMap enters the
 * map, runs the caller's preparation and passes its result to Shown. Stack builds an item that
 * belongs to nobody, and Carry puts it into the backpack.
 */
using ORV.Rules;

namespace ORV.Samples;

/// <summary>A screen about items, over the island map, with the means to make up stacks.</summary>
public abstract class ItemSample(ScreenType screen) : OverIslandMapSample(screen)
{
    /// <summary>
    /// Raised before each use, so the first stack gets 100001 and no two stacks of one sample share
    /// an id.
    /// </summary>
    private int _lastId = 100_000;

    protected BalancingModel Balancing => Models.Get<BalancingModel>();

    protected InventoryModel Backpack => Models.Get<InventoryModel>();

    protected CharacterModel Character => Models.Get<CharacterModel>();

    /// <param name="kind">An item's type without its "item_".</param>
    /// <param name="wear">The share of its durability that is used up.</param>
    protected InventoryItemModel Stack(string kind, int count = 1, string? prefix = null, string? suffix = null, float wear = 0)
    {
        var item = new InventoryItemModel
        {
            Id = ++_lastId,
            ItemDefinition = Balancing.GetItem($"item_{kind}"),
            Count = count,
            Level = Balancing.GetLevel(Character.Level),
            PrefixQualityDefinition = prefix is null ? null : Balancing.GetItemQuality($"quality_{prefix}"),
            SuffixQualityDefinition = suffix is null ? null : Balancing.GetItemQuality($"quality_{suffix}"),
        };
        // Set last, since the maximum is asked of the finished item. The cast rounds down: a
        // maximum of 25 at wear 0.5 leaves 12, and wear 1 leaves 0.
        item.Durability = (int)(item.GetMaxDurability() * (1 - wear));
        return item;
    }

    protected InventoryItemModel Carry(InventoryItemModel item)
    {
        Backpack.Items.Add(item);
        return item;
    }

    protected IEnumerator<Wait> ShowOverMap(Func<object?> prepare)
    {
        yield return Wait.For(EnterMap());
        yield return Shown(prepare());
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>
    /// For preparations that return nothing; the view then gets null as its data.
    /// </summary>
    protected IEnumerator<Wait> ShowOverMap(Action prepare) => ShowOverMap(() =>
    {
        prepare();
        return null;
    });
}
