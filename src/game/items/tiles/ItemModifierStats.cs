namespace ORV.Views;

/// <summary>Holds the two texts of a value and of what is added to it, for layouts that fill them.</summary>
public sealed class ItemModifierStats : Component
{
    public Text Regular = null!;
    public Text Modifier = null!;
}
