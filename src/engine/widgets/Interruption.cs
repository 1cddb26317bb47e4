namespace SceneEngine;

/// <summary>When a window takes none of the mouse in its first moment, because nobody can have meant it yet.</summary>
public enum Interruption
{
    Never,

    /// <summary>Unless it opens at a click, and so is the answer to it.</summary>
    Uncalled,

    /// <summary>No click ever calls it, and it comes where the player clicks all the time.</summary>
    Always,
}
