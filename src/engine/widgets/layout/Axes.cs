namespace SceneEngine;

/// <summary>The directions in which a widget takes the size of its content.</summary>
[Flags]
public enum Axes
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = Width | Height,
}
