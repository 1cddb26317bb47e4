/*
 * Fills a row with a sprite and a count, either from an inventory item through Init or by chaining
 * the two setters, which return the row itself.
 */
namespace ORV.Views;

/// <summary>One stack of loot in a list.</summary>
public sealed class LootListItem : Component
{
    public Image IconImage = null!;
    public Text AmountText = null!;

    public void Init(InventoryItemModel item, InventoryService inventoryService) =>
        SetSprite(inventoryService.GetSpriteForItemDefinition(item.ItemDefinition)).SetAmount(item.Count);

    public LootListItem SetSprite(Sprite? sprite)
    {
        IconImage.Sprite = sprite;
        return this;
    }

    public LootListItem SetAmount(int amount)
    {
        AmountText.Value = amount.ToString();
        return this;
    }
}
