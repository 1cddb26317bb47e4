namespace SceneEngine;

/// <summary>Plain or rich text that wraps, shrinks to fit, and may have an outline and a shadow.</summary>
public class Text : Graphic, IContentSize
{
    private const float Tolerance = 0.5f;
    private const float BoldWeight = 0.02f;
    private const float ItalicSlant = 0.2f;

    private readonly Paragraph _paragraph = new();
    private Font? _parsedWith;
    private Vector2? _fittedTo;
    private float _shownSize;
    private bool _overflows;

    public Text() => TakesRays = false;

    [System.Diagnostics.CodeAnalysis.AllowNull]
    public string Value { get; set => SetTextValue(ref field, value ?? ""); } = "";

    /// <summary>None stands for <see cref="Font.DefaultPath"/>.</summary>
    public Font? Font { get; set => SetTextValue(ref field, value); }

    public float FontSize { get; set => SetTextValue(ref field, value); } = 34;

    /// <summary>The text shrinks down to this size rather than overflow; 0 keeps <see cref="FontSize"/>.</summary>
    public float MinFontSize { get; set => SetTextValue(ref field, value); }

    /// <summary>From line to line, as a multiple of the font size.</summary>
    public float LineHeight { get; set => SetTextValue(ref field, value); } = 1.26f;

    public Alignment Align { get; set; } = Alignment.Center;

    public bool Wrap { get; set => SetTextValue(ref field, value); } = true;

    /// <summary>Wraps into lines of about one length.</summary>
    public bool Balance { get; set => SetTextValue(ref field, value); }

    /// <summary>Off for text that a player wrote, so that tags in it show as they are.</summary>
    public bool IsRich { get; set => SetTextValue(ref field, value); } = true;

    public float OutlineWidth { get; set => SetTextValue(ref field, value); }

    public Color OutlineColor { get; set; } = Color.Black;

    /// <summary>Zero for no shadow.</summary>
    public Vector2 ShadowOffset { get; set; }

    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.4f);

    /// <summary>True if the text sticks out of its rectangle, or a word is cut in two, even at its smallest size.</summary>
    public bool Overflows => Fit()._overflows;

    /// <summary>The font size after shrinking.</summary>
    public float ShownFontSize => Fit()._shownSize;

    /// <summary>From the start of the longest line to its end.</summary>
    public float ShownWidth => Fit()._paragraph.Width * _shownSize;

    /// <summary>The text as it is shown: line by line, without tags.</summary>
    public IReadOnlyList<string> ShownLines => Fit()._paragraph.Lines.ConvertAll(
        line => string.Concat(_paragraph.Letters[line.Start..line.End].Select(letter => letter.Character)));

    public float PreferredWidth => Measure(float.PositiveInfinity).X;

    public float PreferredHeight(float width) => Measure(width).Y;

    /// <summary>How far right of the text's start the letter with this index stands, were it all one line.</summary>
    internal float DistanceTo(int letter)
    {
        Parse();
        return _paragraph.Distance(0, Math.Min(letter, _paragraph.Letters.Count)) * FontSize;
    }

    protected internal override void Paint(WidgetPainter painter)
    {
        Fit();

        // Layer by layer, so that no outline covers the letter before it.
        if (ShadowOffset != Vector2.Zero)
            PaintLetters(painter, ShadowOffset, OutlineWidth, ShadowColor with { A = ShadowColor.A * Color.A });

        if (OutlineWidth > 0)
            PaintLetters(painter, Vector2.Zero, OutlineWidth, OutlineColor with { A = OutlineColor.A * Color.A });

        PaintLetters(painter, Vector2.Zero, 0, null);
    }

    protected override void Enabled() => InvalidateLayout();

    protected override void Disabled() => InvalidateLayout();

    private void PaintLetters(WidgetPainter painter, Vector2 shift, float widening, Color? solid)
    {
        var font = Parse();
        var box = RectTransform.Rect;
        var shares = Align.Shares();
        float pitch = _shownSize * LineHeight;
        float top = box.Max.Y - (box.Height - pitch * _paragraph.Lines.Count) * shares.Y;
        float baseline = top - (pitch + font.CapHeight * _shownSize) / 2;
        foreach (var line in _paragraph.Lines)
        {
            float left = box.Min.X + (box.Width - line.Width * _shownSize) * shares.X;
            for (int i = line.Start; i < line.End; i++)
            {
                var letter = _paragraph.Letters[i];
                var pen = shift + new Vector2(left + _paragraph.Distance(line.Start, i) * _shownSize, baseline);
                var color = solid ?? (letter.Color is { } own ? own with { A = own.A * Color.A } : Color);
                float weight = widening / _shownSize + (letter.IsBold ? BoldWeight : 0);
                var pose = new Matrix3x2(_shownSize, 0, letter.IsItalic ? ItalicSlant * _shownSize : 0, _shownSize, pen.X, pen.Y);
                painter.DrawLetter(font, letter.Character, pose, color, weight);
            }

            baseline -= pitch;
        }
    }

    private Vector2 Measure(float width)
    {
        Parse();
        _fittedTo = null;
        _paragraph.Break(Wrap ? width / FontSize : float.PositiveInfinity);
        return new Vector2(_paragraph.Width, _paragraph.Lines.Count * LineHeight) * FontSize;
    }

    private Text Fit()
    {
        var room = RectTransform.Rect.Size;
        if (_fittedTo == room)
            return this;

        Parse();
        _fittedTo = room;
        _shownSize = FontSize;
        while ((_overflows = !TryBreak(room)) && MinFontSize > 0 && _shownSize > MinFontSize)
            _shownSize = MathF.Max(MinFontSize, _shownSize - 1);

        if (Balance && Wrap)
            _paragraph.Balance();

        return this;
    }

    private bool TryBreak(Vector2 room)
    {
        _paragraph.Break(Wrap ? room.X / _shownSize : float.PositiveInfinity);

        // The gap above the first line and below the last one is empty, and may stick out.
        float height = _paragraph.Lines.Count == 0 ? 0 : ((_paragraph.Lines.Count - 1) * LineHeight + 1) * _shownSize;
        return !_paragraph.SplitsWord && _paragraph.Width * _shownSize <= room.X + Tolerance && height <= room.Y + Tolerance;
    }

    private Font Parse()
    {
        if (_parsedWith is null)
        {
            _parsedWith = Font ?? World.Widgets.DefaultFont;
            _paragraph.Set(Value, IsRich, _parsedWith, OutlineWidth / FontSize);
        }

        return _parsedWith;
    }

    private void SetTextValue<T>(ref T storage, T value)
    {
        if (SetLayoutValue(ref storage, value))
        {
            _parsedWith = null;
            _fittedTo = null;
        }
    }
}
