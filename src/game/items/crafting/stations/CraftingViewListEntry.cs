namespace ORV.Views;

/// <summary>Two recipes, one above the other: what the list of a crafting screen recycles.</summary>
public sealed class CraftingViewListEntry : Component
{
    public CraftingRecipeSlot Slot1 = null!;
    public CraftingRecipeSlot Slot2 = null!;

    public void Init(Data data, Action<CraftingRecipeModel> slotAction)
    {
        Slot1.Init(data.Recipe1, slotAction);
        Slot2.Init(data.Recipe2, slotAction);
    }

    /// <summary>A slot without a recipe stays empty.</summary>
    public sealed record Data(CraftingRecipeModel? Recipe1, CraftingRecipeModel? Recipe2);
}
