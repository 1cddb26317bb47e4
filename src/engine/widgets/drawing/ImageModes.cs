namespace SceneEngine;

/// <summary>How a sprite is brought to the size of its widget.</summary>
public enum ImageMode
{
    /// <summary>Stretched, but the border keeps its size where the sprite has one.</summary>
    Sliced,

    /// <summary>Stretched as a whole.</summary>
    Plain,

    /// <summary>In its own proportions, as large as fits.</summary>
    Contain,

    /// <summary>In its own proportions, filling the widget; the rest is cut off.</summary>
    Cover,
}

/// <summary>Which part of an image shows while its fill amount is below 1.</summary>
public enum ImageFill
{
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    Clockwise,
    CounterClockwise,

    /// <summary>From the left, with the right end of the sprite riding along.</summary>
    Bar,
}
