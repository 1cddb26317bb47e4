namespace SceneEngine;

/// <summary>A rectangle of a picture, with what widgets and world sprites need to place and stretch it.</summary>
public sealed class Sprite : Asset
{
    public Sprite(Texture texture) : this(texture, new Rect(Vector2.Zero, texture.Size))
    {
    }

    public Sprite(Texture texture, Rect rect)
    {
        Name = texture.Name;
        Texture = texture;
        Rect = rect;
        Size = rect.Size;
    }

    public static Sprite Missing { get; } = new(Texture.Missing);

    public Texture Texture { get; }

    /// <summary>In pixels of the texture.</summary>
    public Rect Rect { get; }

    /// <summary>Its natural size in canvas units; the picture may have more pixels than that.</summary>
    public Vector2 Size { get; init; }

    /// <summary>From (0, 0) at the bottom left to (1, 1) at the top right.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The rim that nine-slicing does not stretch, in the units of <see cref="Size"/>.</summary>
    public Edges Border { get; init; }

    /// <summary>How far shadow and glow reach beyond the thing shown, in the units of <see cref="Size"/>.</summary>
    public Edges Padding { get; init; }

    /// <summary>How many units of <see cref="Size"/> make a metre when it stands in the world.</summary>
    public float PixelsPerUnit { get; init; } = 100;
}
