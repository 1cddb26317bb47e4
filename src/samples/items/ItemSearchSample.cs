/*
 * Opens the item search over the island map for one target at a time. Each state names a type and
 * a key, and Seek wraps the two into the data that the view is shown with.
 */
using ORV.Views.ItemSearch;
using static ORV.Views.ItemSearch.ItemSearchItemData;

namespace ORV.Samples;

/// <summary>The search for each kind of thing, and for one that is nowhere to be had yet.</summary>
public sealed class ItemSearchSample() : ItemSample(ScreenType.ItemSearch)
{
    public IEnumerator<Wait> Item() => Seek(ItemSearchType.Item, "item_MATERIAL_Rope");

    public IEnumerator<Wait> Blueprint() => Seek(ItemSearchType.Blueprint, "recipe_Workbench_Backpack");

    public IEnumerator<Wait> Charms() => Seek(ItemSearchType.Currency, "shards_turtle");

    public IEnumerator<Wait> KnowledgeForTesters()
    {
        // Set at the call itself, before the map is entered, as this method is no iterator.
        Models.Get<GameConfigurationModel>().DebugEnabled = true;
        return Seek(ItemSearchType.Knowledge, "PLANT");
    }

    public IEnumerator<Wait> Nowhere() => Seek(ItemSearchType.Item, "item_MATERIAL_Sunstone");

    /// <summary>
    /// The key has to suit the type: an item's type, a recipe, a currency or a kind of knowledge.
    /// </summary>
    private IEnumerator<Wait> Seek(ItemSearchType type, string key) => ShowOverMap(() => new ItemSearchItemData(type, key, 8));
}
