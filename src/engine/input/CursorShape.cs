namespace SceneEngine;

/// <summary>What the cursor tells of the thing under it.</summary>
public enum CursorShape
{
    Arrow,

    /// <summary>It can be clicked.</summary>
    Point,

    /// <summary>It can be dragged.</summary>
    Grab,

    /// <summary>It is being dragged.</summary>
    Drag,
    Attack,
    Text,
}
