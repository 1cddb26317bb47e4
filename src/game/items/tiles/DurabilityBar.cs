namespace ORV.Views;

/// <summary>A bar that shows how much wear an item has left, in a warning colour when it is little.</summary>
public sealed class DurabilityBar : Component
{
    public Image Fill = null!;
    public Sprite GoodSprite = null!;
    public Sprite LowSprite = null!;

    public void Show(InventoryItemModel item)
    {
        Fill.FillAmount = (float)item.Durability / Math.Max(1, item.GetMaxDurability());
        Fill.Sprite = item.HasLowDurability() ? LowSprite : GoodSprite;
    }
}
