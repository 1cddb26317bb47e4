namespace ORV.Views;

/// <summary>A small cell with a material's icon and a count; its setters can be chained.</summary>
public sealed class MaterialSlot : Component
{
    public Image Icon = null!;
    public Text Value = null!;

    private int _count;

    public MaterialSlot SetBackgroundEnabled(bool isEnabled)
    {
        RequireComponent<Image>().IsEnabled = isEnabled;
        return this;
    }

    public MaterialSlot SetSprite(Sprite? sprite)
    {
        Icon.Sprite = sprite;
        return this;
    }

    public MaterialSlot SetColor(Color color)
    {
        Value.Color = color;
        return this;
    }

    public MaterialSlot SetCount(int count)
    {
        _count = count;
        return MultiplyOriginBy(1);
    }

    /// <summary>Shows a multiple of the count that was set, which itself stays.</summary>
    public MaterialSlot MultiplyOriginBy(int factor)
    {
        Value.Value = $"{_count * factor}";
        return this;
    }
}
