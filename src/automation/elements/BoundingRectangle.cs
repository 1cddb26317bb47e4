/*
 * Holds a screen rectangle by its edges and answers questions of size, containment and equality.
 * Equality and hash code both rest on WholePixels, so rectangles that differ by less than a pixel
 * can be one key.
 */
namespace UIAutomation.Engine3d;

/// <summary>A rectangle of the screen, in pixels from the bottom left; its edges belong to it.</summary>
public record struct BoundingRectangle(float MinX, float MinY, float MaxX, float MaxY)
{
    /// <summary>Nothing could be measured.</summary>
    public static BoundingRectangle Zero => default;

    public static BoundingRectangle Screen => new(0, 0, World.Current.ScreenSize.X, World.Current.ScreenSize.Y);

    /// <summary>
    /// The casts cut towards zero: 10.2 and 10.9 are equal, 10.9 and 11 are not, and -0.5 falls
    /// together with 0.5.
    /// </summary>
    private readonly (int, int, int, int) WholePixels => ((int)MinX, (int)MinY, (int)MaxX, (int)MaxY);

    public static BoundingRectangle Around(Vector2 centre, Vector2 size) =>
        new(centre.X - size.X / 2, centre.Y - size.Y / 2, centre.X + size.X / 2, centre.Y + size.Y / 2);

    /// <summary>Parts of a pixel make no difference.</summary>
    public static bool RectEquals(BoundingRectangle first, BoundingRectangle second) => first.WholePixels == second.WholePixels;

    public readonly float GetWidth() => MaxX - MinX;

    public readonly float GetHeight() => MaxY - MinY;

    public readonly Vector2 GetSize() => new(GetWidth(), GetHeight());

    public readonly bool Contains(Vector2 pos) => MinX <= pos.X && pos.X <= MaxX && MinY <= pos.Y && pos.Y <= MaxY;

    /// <summary>
    /// Two opposite corners are enough, because the sides run along the axes. A rectangle contains
    /// itself.
    /// </summary>
    public readonly bool Contains(BoundingRectangle obj) =>
        Contains(new Vector2(obj.MinX, obj.MinY)) && Contains(new Vector2(obj.MaxX, obj.MaxY));

    /// <summary>
    /// Replaces the record's comparison by exact values, and so decides == and != too.
    /// </summary>
    public readonly bool Equals(BoundingRectangle other) => RectEquals(this, other);

    /// <summary>
    /// Must use the same whole pixels as Equals, or equal rectangles could land in different
    /// buckets.
    /// </summary>
    public override readonly int GetHashCode() => WholePixels.GetHashCode();

    public override readonly string ToString() =>
        StringUtils.Format("BoundingRectangle: minX:{0}; minY:{1}; maxX:{2}; maxY:{3}", MinX, MinY, MaxX, MaxY);
}
