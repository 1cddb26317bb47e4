using ORV.Helper;

namespace ORV.Models;

/// <summary>The recipes of which the player has at least heard.</summary>
public sealed class CraftingModel : IModel
{
    public SerializableDictionary<string, CraftingRecipeModel> Recipes { get; set; } = [];

    /// <summary>What the crafting result screens show; with an item already crafted, it is a reroll.</summary>
    public sealed class ViewSession(InventoryItemModel? item, CraftingRecipeModel recipe)
    {
        public CraftingRecipeModel Recipe { get; set; } = recipe;
        public InventoryItemModel? Item { get; set; } = item;
        public bool DoReroll => Item is not null;
    }
}
