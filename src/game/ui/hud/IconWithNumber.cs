namespace ORV.Views;

/// <summary>An icon with an amount beside it.</summary>
public sealed class IconWithNumber : Component
{
    public Image Icon = null!;
    public Text Text = null!;

    public void Initialize(Sprite? sprite, string text)
    {
        Icon.Sprite = sprite;
        Text.Value = text;
    }
}
