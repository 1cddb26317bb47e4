namespace SceneEngine;

/// <summary>The arithmetic of rectangles that only widgets need.</summary>
internal static class RectExtensions
{
    extension(Edges edges)
    {
        public Vector2 Size => new(edges.Horizontal, edges.Vertical);
    }

    extension(Rect rect)
    {
        /// <summary>Moves each side inwards by its edge times the scale; a negative scale moves it outwards.</summary>
        public Rect Inset(Edges edges, Vector2 scale) =>
            new(rect.Min + new Vector2(edges.Left, edges.Bottom) * scale, rect.Size - edges.Size * scale);

        /// <summary>The smallest upright rectangle that holds this one after it was moved, turned and scaled.</summary>
        public Rect Bounding(in Matrix3x2 m)
        {
            var size = Vector2.Abs(new Vector2(m.M11, m.M12)) * rect.Width
                + Vector2.Abs(new Vector2(m.M21, m.M22)) * rect.Height;
            return new Rect(Vector2.Transform(rect.Center, m) - size / 2, size);
        }
    }
}
