namespace SceneEngine;

/// <summary>The letters from <paramref name="Start"/> up to <paramref name="End"/>, without the blanks at a break.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);

/// <summary>The letters of a text and their breaking into lines; it counts in ems, so it serves every font size.</summary>
internal sealed class Paragraph
{
    private const float Tolerance = 0.001f;
    private const float BoldAdvance = 0.04f;
    private const float BalancePrecision = 0.25f;

    private readonly List<float> _pens = [];

    public List<Letter> Letters { get; } = [];

    public List<TextLine> Lines { get; } = [];

    /// <summary>Of the longest line.</summary>
    public float Width { get; private set; }

    /// <summary>True if a word was longer than a line and had to be cut in two.</summary>
    public bool SplitsWord { get; private set; }

    /// <param name="outline">Widens the gaps between words, which it would otherwise close.</param>
    public void Set(string text, bool isRich, Font font, float outline)
    {
        RichText.Parse(text, isRich, Letters);
        _pens.Clear();
        _pens.Add(0);
        for (int i = 0; i < Letters.Count; i++)
        {
            var letter = Letters[i];
            float kerning = i + 1 < Letters.Count ? font.Kerning(letter.Character, Letters[i + 1].Character) : 0;
            float extra = (letter.IsBold ? BoldAdvance : 0) + (letter.Character == ' ' ? outline : 0);
            _pens.Add(_pens[i] + font.GlyphOf(letter.Character).Advance + kerning + extra);
        }
    }

    /// <summary>The way of the pen from one letter to another.</summary>
    public float Distance(int from, int to) => _pens[to] - _pens[from];

    public void Break(float width)
    {
        Lines.Clear();
        Width = 0;
        SplitsWord = false;
        for (int start = 0; start <= Letters.Count && Letters.Count > 0;)
        {
            (int end, int next) = FindBreak(start, width);
            while (end > start && Letters[end - 1].Character == ' ')
                end--;

            Lines.Add(new TextLine(start, end, Distance(start, end)));
            Width = MathF.Max(Width, Distance(start, end));
            start = next;
        }
    }

    /// <summary>Breaks anew at the smallest width that needs no further line, so that the lines come out even.</summary>
    public void Balance()
    {
        int lines = Lines.Count;
        if (lines < 2 || SplitsWord)
            return;

        (float tooNarrow, float enough) = (0, Width);
        while (enough - tooNarrow > BalancePrecision)
        {
            float middle = (tooNarrow + enough) / 2;
            Break(middle);
            (tooNarrow, enough) = Lines.Count > lines || SplitsWord ? (middle, enough) : (tooNarrow, middle);
        }

        Break(enough);
    }

    private (int End, int Next) FindBreak(int start, float width)
    {
        int wordStart = start;
        for (int i = start; i < Letters.Count; i++)
        {
            char character = Letters[i].Character;
            if (character == '\n')
                return (i, i + 1);

            if (character != ' ' && i > start && Distance(start, i + 1) > width + Tolerance)
            {
                SplitsWord |= wordStart == start;
                return wordStart == start ? (i, i) : (wordStart, wordStart);
            }

            if ((character == ' ' && !MayNotBeginLine(i + 1)) || (character == '-' && i > wordStart))
                wordStart = i + 1;
        }

        return (Letters.Count, Letters.Count + 1);
    }

    /// <summary>A dash and an ellipsis stay with the word before them.</summary>
    private bool MayNotBeginLine(int letter) => letter < Letters.Count && Letters[letter].Character is '–' or '…';
}
