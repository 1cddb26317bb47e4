namespace SceneEngine;

/// <summary>A sprite laid over an area: four corners that keep their size, and edges and a middle that stretch.</summary>
internal readonly struct NinePatch
{
    private const int Octants = 8;

    private readonly Texture? _texture;
    private readonly Rect _middle;
    private readonly Rect _uv;
    private readonly Rect _middleUv;

    /// <summary>How much of the sprite's middle is shown: squeezed into less room, it would come from a blurred copy.</summary>
    private readonly Vector2 _middleShare;

    /// <summary>Plain colour.</summary>
    public NinePatch(Rect area) => Area = _middle = area;

    public NinePatch(Sprite sprite, Rect body, Vector2 scale, Edges border)
    {
        var texel = Vector2.One / sprite.Texture.Size;
        _texture = sprite.Texture;
        Area = body.Inset(sprite.Padding, -scale);
        _middle = Area.Inset(border, scale);
        _uv = new Rect(sprite.Rect.Min * texel, sprite.Rect.Size * texel);
        _middleUv = _uv.Inset(border, _uv.Size / sprite.Size);
        var naturalMiddle = _middleUv.Size / _uv.Size * sprite.Size * scale;
        _middleShare = Vector2.Min(Vector2.One, _middle.Size / Vector2.Max(naturalMiddle, new Vector2(float.Epsilon)));
    }

    /// <summary>All that is covered, the sprite's padding included.</summary>
    public Rect Area { get; }

    public void Paint(WidgetPainter painter, Color color, Rect visible)
    {
        for (int i = 0; i < 9; i++)
        {
            var cell = Cell(Area, _middle, i);
            var shown = cell.Intersect(visible);
            if (shown.Width > 0 && shown.Height > 0)
            {
                var uv = UvCell(i);
                var uvPerUnit = uv.Size / cell.Size;
                var shownUv = new Rect(uv.Min + (shown.Min - cell.Min) * uvPerUnit, shown.Size * uvPerUnit);
                painter.DrawRect(_texture, shown, shownUv, color);
            }
        }
    }

    /// <summary>Paints a share of the full turn, clockwise from twelve o'clock; a negative share turns the other way.</summary>
    public void PaintSector(WidgetPainter painter, Color color, float share)
    {
        for (int octant = 0; octant < MathF.Abs(share) * Octants; octant++)
        {
            float from = MathF.CopySign((float)octant / Octants, share);
            float to = MathF.CopySign(MathF.Min((octant + 1f) / Octants, MathF.Abs(share)), share);
            painter.DrawTriangle(_texture, Area, _uv, color, Area.Center, PointOnRim(from), PointOnRim(to));
        }
    }

    private Vector2 PointOnRim(float share)
    {
        (float x, float y) = MathF.SinCos(share * MathF.Tau);
        return Area.Center + new Vector2(x, y) / MathF.Max(MathF.Abs(x), MathF.Abs(y)) * Area.Size / 2;
    }

    private Rect UvCell(int index)
    {
        var uv = Cell(_uv, _middleUv, index);
        (int row, int column) = Math.DivRem(index, 3);
        var size = uv.Size * new Vector2(column == 1 ? _middleShare.X : 1, row == 1 ? _middleShare.Y : 1);
        return new Rect(uv.Center - size / 2, size);
    }

    private static Rect Cell(Rect outer, Rect middle, int index)
    {
        ReadOnlySpan<Vector2> cuts = [outer.Min, middle.Min, middle.Max, outer.Max];
        (int row, int column) = Math.DivRem(index, 3);
        return new Rect(cuts[column].X, cuts[row].Y, cuts[column + 1].X - cuts[column].X, cuts[row + 1].Y - cuts[row].Y);
    }
}
