namespace SceneEngine;

/// <summary>The canvases of a world: it lays them out, finds what lies under a finger, and lists what they show.</summary>
public sealed class WidgetSystem(World world)
{
    private readonly List<Canvas> _canvases = [];
    private readonly List<Afterimage> _afterimages = [];
    private readonly WidgetPainter _painter = new();
    private int _lastMotionFrame = int.MinValue;

    /// <summary>The active canvases from back to front, as of the last layout or hit test.</summary>
    public IReadOnlyList<Canvas> Canvases => _canvases;

    /// <summary>True if a widget faded, glided or scrolled by itself in this frame.</summary>
    public bool IsMoving => _lastMotionFrame == world.Clock.Frame;

    internal Font DefaultFont => field ??= world.Resources.Load<Font>(Font.DefaultPath) ?? new Font();

    /// <summary>The front-most widget that takes rays at a point of the screen, of all or of those that count.</summary>
    public GameObject? HitTest(Vector2 screenPoint, Predicate<GameObject>? counts = null)
    {
        SortCanvases();
        for (int i = _canvases.Count - 1; i >= 0; i--)
        {
            var canvas = _canvases[i];
            if (canvas.StandsAlone && WidgetHitTest.Find(canvas, screenPoint, counts) is { } hit)
                return hit;
        }

        return null;
    }

    /// <summary>What the canvases show now. The list is reused by the next call.</summary>
    public DrawList Draw()
    {
        _painter.List.Clear();
        foreach (var canvas in _canvases)
        {
            if (canvas.StandsAlone)
                _painter.PaintCanvas(canvas);
        }

        PaintAfterimages(home: null);
        return _painter.List;
    }

    /// <summary>The texts on the screen that do not fit their rectangles; there should be none, in any language.</summary>
    public List<Text> FindOverflowingTexts() =>
    [
        .. _canvases.Where(canvas => canvas.IsRoot)
            .SelectMany(canvas => canvas.GetComponentsInChildren<Text>())
            .Where(text => text.IsEnabled && text.Overflows && text.GetComponentInParent<InputField>()?.Label != text),
    ];

    internal void Add(Canvas canvas) => _canvases.Add(canvas);

    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    /// <summary>
    /// Only what the last frame has shown leaves one, and only once: parents are switched off before their children.
    /// </summary>
    internal void AddAfterimage(RectTransform window, PaintedPart part, float endScale)
    {
        if (part.Edition != _painter.List.Edition || _afterimages.Exists(other => other.Part.Contains(part)))
            return;

        var home = window.Parent;
        while (home is { GameObject: { ActiveInHierarchy: false } or { IsDestroyed: true } })
            home = home.Parent;

        _afterimages.Add(new Afterimage(_painter.List, part, endScale, home));
    }

    /// <summary>In front of all that the home holds, and behind what stands in front of it.</summary>
    internal void PaintAfterimages(Transform? home)
    {
        foreach (var afterimage in _afterimages)
        {
            if (afterimage.Home == home)
                afterimage.Paint(_painter.List);
        }
    }

    internal void RemoveAfterimage(PaintedPart part) => _afterimages.RemoveAll(afterimage => afterimage.Part == part);

    internal void ReportMotion() => _lastMotionFrame = world.Clock.Frame;

    internal void LayOut()
    {
        SortCanvases();
        foreach (var canvas in _canvases)
        {
            canvas.FitToScreen();
            Guard.Run(static root => root.RebuildLayout(), canvas.RectTransform, canvas);
        }

        for (int i = _afterimages.Count - 1; i >= 0; i--)
        {
            if (!_afterimages[i].Advance(world))
                _afterimages.RemoveAt(i);
        }
    }

    private void SortCanvases() => _canvases.Sort(static (a, b) => (a.Order, a.InstanceId).CompareTo((b.Order, b.InstanceId)));
}
