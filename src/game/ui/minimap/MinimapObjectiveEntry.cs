namespace ORV.Views;

/// <summary>One row in the minimap's list of objectives.</summary>
public sealed class MinimapObjectiveEntry : Component
{
    public Text Title = null!;
}
