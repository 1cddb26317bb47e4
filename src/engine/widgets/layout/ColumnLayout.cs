namespace SceneEngine;

/// <summary>Places children one below the other, from the top.</summary>
public sealed class ColumnLayout : LineLayout
{
    protected override bool IsVertical => true;
}
