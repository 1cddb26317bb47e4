using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>What the item detail popup shows; the constructor decides what can be done with it there.</summary>
public sealed class ItemDetailPopupInfo
{
    /// <param name="showButtons">Only for a stack that the player wears or carries.</param>
    public ItemDetailPopupInfo(InventoryItemModel item, bool showButtons)
        : this(item.ItemDefinition)
    {
        Item = item;
        if (showButtons)
            Builder = new DefaultItemDetailPopupBuilder();
    }

    public ItemDetailPopupInfo(ItemDefinition itemDefinition) => ItemDefinition = itemDefinition;

    public ItemDetailPopupInfo(TraderSlot traderSlot)
        : this(TraderService.OfferOf(traderSlot).Item, showButtons: false)
    {
        TraderSlot = traderSlot;
        Builder = new TraderItemDetailPopupBuilder();
    }

    public ItemDetailPopupInfo(CraftingRecipeModel recipe)
        : this(recipe.GetDisplayItem())
    {
        Recipe = recipe;
        Builder = new CraftingItemDetailPopupBuilder();
    }

    public IItemDetailPopupBuilder Builder { get; } = new NotInteractableItemDetailPopupBuilder();

    public ItemDefinition ItemDefinition { get; }

    public InventoryItemModel? Item { get; internal set; }

    public CraftingRecipeModel? Recipe { get; }

    public TraderSlot? TraderSlot { get; }

    public ItemRarity Rarity => Item?.GetRarity() ?? ItemDefinition.GetRarity();
}
