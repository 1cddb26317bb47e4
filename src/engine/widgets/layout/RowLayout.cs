namespace SceneEngine;

/// <summary>Places children side by side, from the left.</summary>
public sealed class RowLayout : LineLayout
{
    protected override bool IsVertical => false;
}
