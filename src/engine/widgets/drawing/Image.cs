namespace SceneEngine;

/// <summary>Shows a sprite, whose shadow padding lies outside the widget's rectangle, or plain colour without one.</summary>
public class Image : Graphic, IContentSize
{
    public Sprite? Sprite { get; set => SetLayoutValue(ref field, value); }

    public ImageMode Mode { get; set; }

    public ImageFill Fill { get; set; }

    public float FillAmount { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    public float PreferredWidth => Sprite.Exists() ? BodySize(Sprite).X : 0;

    /// <summary>Shown in place of <see cref="Sprite"/> while a control is pressed or disabled.</summary>
    internal Sprite? StateSprite { get; set; }

    internal bool IsStateGrey { get; set; }

    internal override float ShownGreyscale => IsStateGrey ? 1 : Greyscale;

    public float PreferredHeight(float width) => Sprite.Exists() ? BodySize(Sprite).Y : 0;

    protected internal override void Paint(WidgetPainter painter)
    {
        var box = RectTransform.Rect;
        if (FillAmount <= 0 || box.Width <= 0 || box.Height <= 0)
            return;

        // A bar is never drawn shorter than it is high, which would squeeze its round ends; it is cut off instead.
        var body = Fill == ImageFill.Bar ? box with { Width = Math.Clamp(box.Height, box.Width * FillAmount, box.Width) } : box;
        var sprite = StateSprite ?? Sprite;
        var patch = sprite.Exists() ? Lay(sprite, body) : new NinePatch(body);
        if (Fill is ImageFill.Clockwise or ImageFill.CounterClockwise && FillAmount < 1)
        {
            patch.PaintSector(painter, Color, Fill == ImageFill.Clockwise ? FillAmount : -FillAmount);
        }
        else
        {
            patch.Paint(painter, Color, FilledPart(Mode == ImageMode.Cover || Fill == ImageFill.Bar ? box : patch.Area));
        }
    }

    private static Vector2 BodySize(Sprite sprite) => sprite.Size - sprite.Padding.Size;

    private NinePatch Lay(Sprite sprite, Rect box)
    {
        var scale = box.Size / BodySize(sprite);
        if (Mode == ImageMode.Sliced && sprite.Border != default)
        {
            // In a box too small for them, the corners shrink and keep their shape.
            var fit = box.Size / Vector2.Max(sprite.Border.Size - sprite.Padding.Size, Vector2.One);
            return new NinePatch(sprite, box, new Vector2(MathF.Min(1, MathF.Min(fit.X, fit.Y))), sprite.Border);
        }

        if (Mode is ImageMode.Contain or ImageMode.Cover)
        {
            scale = new Vector2(Mode == ImageMode.Contain ? MathF.Min(scale.X, scale.Y) : MathF.Max(scale.X, scale.Y));
            var size = BodySize(sprite) * scale;
            var held = Mode == ImageMode.Cover ? RectTransform.Pivot : new Vector2(0.5f);
            box = new Rect(box.Min + (box.Size - size) * held, size);
        }

        return new NinePatch(sprite, box, scale, default);
    }

    private Rect FilledPart(Rect area)
    {
        var filled = area.Size * FillAmount;
        return Fill switch
        {
            ImageFill.FromLeft or ImageFill.Bar => area with { Width = filled.X },
            ImageFill.FromRight => area with { X = area.Max.X - filled.X, Width = filled.X },
            ImageFill.FromTop => area with { Y = area.Max.Y - filled.Y, Height = filled.Y },
            _ => area with { Height = filled.Y },
        };
    }
}
