namespace SceneEngine;

/// <summary>The place of a widget: a rectangle in canvas units, y up, that holds on to the rectangle of its parent.</summary>
public sealed partial class RectTransform : Transform
{
    [Designer]
    private Vector2 _size;

    [Designer]
    private Vector2? _pivot;

    private Vector2? _screenSize;

    public Anchor Anchor { get; set => Reshape(ref field, value); } = Anchor.Center;

    /// <summary>Room kept free along the parent's edges; the anchor refers to what is left.</summary>
    public Edges Margins { get; set => Reshape(ref field, value); }

    /// <summary>What it is placed, turned and scaled by, from (0, 0) to (1, 1). Until set, it follows the anchor.</summary>
    public Vector2 Pivot
    {
        get => _pivot ?? (Anchor.Min + Anchor.Max) / 2;
        set => Reshape(ref _pivot, value);
    }

    /// <summary>The anchored position: the way from the anchor to the pivot.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                MarkStale();
            }
        }
    }

    /// <summary>Its size; along a stretched axis, how much larger it is than what it is stretched over.</summary>
    public Vector2 Size
    {
        get => new(Laid(0) - Stretched(0) ?? _size.X, Laid(1) - Stretched(1) ?? _size.Y);
        set
        {
            if (value != _size)
            {
                (_laidWidth, _laidHeight) = (null, null);
                Reshape(ref _size, value);
            }
        }
    }

    public float Width
    {
        get => Length(0);
        set => Size = _size with { X = value - Stretched(0) };
    }

    public float Height
    {
        get => Length(1);
        set => Size = _size with { Y = value - Stretched(1) };
    }

    /// <summary>Place and size as drawings give them: x rightwards and y downwards from the parent's top left corner.</summary>
    public Rect Box
    {
        get
        {
            var own = Rect;
            var room = Room;
            return new Rect(LocalPosition.X + own.X - room.X, room.YMax - LocalPosition.Y - own.YMax, own.Width, own.Height);
        }
        set
        {
            Anchor = Anchor.TopLeft;
            Size = value.Size;
            Offset = new Vector2(value.X, -value.Y) + (Pivot - Vector2.UnitY) * value.Size;
        }
    }

    /// <summary>In its own space, where the pivot is the origin.</summary>
    public Rect Rect
    {
        get
        {
            var size = new Vector2(Length(0), Length(1));
            return new Rect(-Pivot * size, size);
        }
    }

    /// <summary>In pixels.</summary>
    public Rect ScreenRect => Rect.Bounding(Flatten(LocalToWorld));

    /// <summary>The way from the parent's pivot to its own.</summary>
    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + Offset, base.LocalPosition.Z);
        set
        {
            if (value != LocalPosition)
            {
                base.LocalPosition = new Vector3(0, 0, value.Z);
                Offset = value.AsVector2() - AnchorPoint;
            }
        }
    }

    /// <summary>Where its pivot would be, in the parent's space, without an offset.</summary>
    internal Vector2 AnchorPoint
    {
        get
        {
            var room = Room;
            return room.Min + room.Size * (Anchor.Min + Anchor.Span * Pivot);
        }
    }

    private Rect Room => (Parent is RectTransform parent ? parent.Rect : default).Inset(Margins, Vector2.One);

    /// <summary>Creates an empty widget as the last child of <paramref name="parent"/>.</summary>
    public static RectTransform Create(string name, Transform? parent = null)
    {
        var widget = (RectTransform)GameObject.Create<RectTransform>(name).Transform;
        widget.SetParent(parent, keepWorldPlacement: false);
        return widget;
    }

    /// <summary>Screen pixels, in the order bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = TransformPoint(new Vector3(rect.X, rect.Y, 0));
        corners[1] = TransformPoint(new Vector3(rect.X, rect.YMax, 0));
        corners[2] = TransformPoint(new Vector3(rect.XMax, rect.YMax, 0));
        corners[3] = TransformPoint(new Vector3(rect.XMax, rect.Y, 0));
    }

    /// <summary>Not a number while a scale is zero.</summary>
    public Vector2 ScreenToLocal(Vector2 screenPoint)
    {
        Matrix3x2.Invert(Flatten(LocalToWorld), out var toLocal);
        return Vector2.Transform(screenPoint, toLocal);
    }

    /// <summary>What a placement in space does to the plane of the screen.</summary>
    internal static Matrix3x2 Flatten(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    /// <summary>Makes it cover a screen of that many pixels or, with none, its parent.</summary>
    internal void Cover(Vector2? screenSize, float scale)
    {
        Anchor = Anchor.Stretch;
        Reshape(ref _size, Vector2.Zero);
        Reshape(ref _screenSize, screenSize / scale);
        LocalScale = new Vector3(scale);
        Offset = (screenSize ?? Vector2.Zero) * Pivot;
    }

    protected override void ParentChanged()
    {
        (_laidWidth, _laidHeight) = (null, null);
        InvalidateLayout();
        if (!GameObject.IsTemplate)
            GetComponent<Canvas>()?.FitToScreen();
    }

    private float Length(int axis) => Laid(axis) ?? _size[axis] + Stretched(axis);

    private float? Laid(int axis) => _screenSize?[axis] ?? (axis == 0 ? _laidWidth : _laidHeight);

    private float Stretched(int axis) => Anchor.Span[axis] != 0 && Parent is RectTransform parent
        ? (parent.Length(axis) - Margins.Size[axis]) * Anchor.Span[axis]
        : 0;

    private void Reshape<T>(ref T storage, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(storage, value))
        {
            storage = value;
            MarkStale();
            InvalidateLayout();
        }
    }
}
