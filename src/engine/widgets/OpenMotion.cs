namespace SceneEngine;

/// <summary>
/// Lets a window pop up, or a dim fade in, each time it is switched on, and fade away when it is switched off. It comes when its
/// pictures are read.
/// </summary>
/// <remarks>Only its last picture fades away: the widgets are off at once, so nobody has to wait for a window to close.</remarks>
public sealed class OpenMotion : WidgetComponent, IPaintEffect
{
    private const float FadeSeconds = 0.16f;
    private const float GrowSeconds = 0.22f;

    private Glide _opacity;
    private Glide _scale;
    private PaintedPart? _lastPainted;
    private bool _hasBegun;

    /// <summary>1 for a fade alone.</summary>
    public float StartScale { get; set; } = 0.92f;

    /// <summary>Seconds until it comes, after it was switched on.</summary>
    public float Delay { get; set; }

    /// <summary>For a window over what the player is doing: it takes no click that was meant for that.</summary>
    public Interruption Interrupts { get; set; }

    /// <summary>It is popping up or has done so.</summary>
    public bool IsSeen => _hasBegun;

    internal double OpenedAt { get; private set; }

    /// <summary>Later than it was opened, if it had a delay or its pictures had to be read first.</summary>
    internal double SeenAt { get; private set; }

    // Only the picture moves: whoever measures or points at the window meanwhile finds it where it will be.
    void IPaintEffect.Apply(ref PaintState state)
    {
        state.Opacity *= _opacity.Value;
        state.ToScreen = Matrix3x2.CreateScale(_scale.Value, RectTransform.Rect.Center) * state.ToScreen;
    }

    internal void NotePainted(DrawList list, int start, in PaintState state) => _lastPainted =
        new PaintedPart(list.Edition, start, list.Vertices.Length, Vector2.Transform(RectTransform.Rect.Center, state.ToScreen));

    protected override void Enabled()
    {
        if (_lastPainted is { } part)
            World.Widgets.RemoveAfterimage(part);

        (_lastPainted, _hasBegun) = (null, false);
        OpenedAt = SeenAt = World.Clock.ExactRealTime;
        _opacity.Jump(0);
        _opacity.Start(1, FadeSeconds, Ease.OutCubic);
        _scale.Jump(StartScale);
        _scale.Start(1, GrowSeconds, Ease.OutBack);
    }

    protected override void Disabled()
    {
        if (_lastPainted is { } part)
            World.Widgets.AddAfterimage(RectTransform, part, StartScale);
    }

    protected override void LateUpdate()
    {
        if (!_hasBegun)
        {
            SeenAt = World.Clock.ExactRealTime;
            _hasBegun = HasPictures() && SeenAt >= OpenedAt + Delay;
        }

        if (_hasBegun)
        {
            _opacity.Advance(World);
            _scale.Advance(World);
        }
        else
        {
            World.Widgets.ReportMotion();
        }
    }

    /// <summary>Other threads read those that have never been shown; the first picture would wait for them.</summary>
    private bool HasPictures()
    {
        using var images = ScratchList<Image>.Rent();
        GameObject.GetComponentsInChildren(images.Items);
        foreach (var image in images.Items)
        {
            if (image.Sprite.Exists())
                World.Rendering.Prepare(image.Sprite.Texture);
        }
        return !images.Items.Exists(static image => image.Sprite is { Texture.IsBeingRead: true });
    }
}
