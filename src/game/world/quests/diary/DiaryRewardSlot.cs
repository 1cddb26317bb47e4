/*
 * Shows a reward's icon with the total amount the player gains from it, which is the number of
 * items times the content of one.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One reward in the diary. A pouch or a book tells what is in it.</summary>
public sealed class DiaryRewardSlot : Component
{
    private static readonly InventoryItemSlot.ScreenData Look = new()
    {
        BackgroundType = InventoryItemSlot.ItemBackground.Circle,
        ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
        PlayAnimation = false,
    };

    public InventoryItemSlot Slot = null!;
    public Text Amount = null!;

    public void Show(RecipeDefinition.Material reward)
    {
        // The slot gets a count of zero because the amount is written to its own text below.
        Slot.Init(reward.ItemDefinition, Look, count: 0);
        if (reward.ItemDefinition.AutoConsume)
            Slot.SetBackgroundSprite(null);
        Amount.Value = $"{reward.Count * GetContent(reward.ItemDefinition)}";
    }

    /// <summary>
    /// The first match wins, so an item with both keys and premium counts by its keys. Two items
    /// with 50 Premium each, and no keys, show 100.
    /// </summary>
    private static int GetContent(ItemDefinition item) => item switch
    {
        { MysteryKeys: > 0 } => item.MysteryKeys,
        { Premium: > 0 } => item.Premium,
        { Water: > 0 } => item.Water,
        { Category: ItemDefinition.ItemCategory.Consumable, Experience: > 0 } => item.Experience,
        _ => item.Knowledge.HasValue() ? item.Knowledge.GetAmount() : item.CountContents(1),
    };
}
