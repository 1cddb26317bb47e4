namespace ORV.StoryStage;

/// <summary>The text of a hand-made stage's ground: a head of "key value" lines, a grid of forms, and one of paint.</summary>
public sealed class GroundPlan
{
    public const char Water = '~';
    public const char Blocked = '#';
    public const char Ramp = '/';

    /// <summary>A way at the lowest level; in the paint, whatever the rules say.</summary>
    public const char Plain = '.';

    private const string Forms = "~#/.123";
    private const string Paints = ".01234~#/";

    private readonly Dictionary<string, string> _head = [];
    private readonly List<string> _form = [];
    private readonly List<string> _paint = [];

    /// <exception cref="FormatException">With the number of the line.</exception>
    public GroundPlan(string text)
    {
        List<string>? grid = null;
        foreach (var (index, line) in text.Split('\n', StringSplitOptions.TrimEntries).Index())
        {
            if (line is "form" or "paint")
                grid = line == "form" ? _form : _paint;
            else if (line.Length > 0 && !line.StartsWith(';'))
                Read(line, index + 1, grid);
        }
        if (_form.Count == 0 || _paint.Count > 0 && _paint.Count != _form.Count)
            throw new FormatException("A plan needs a form, and its paint as many rows as that.");
    }

    public int Width => _form[0].Length;

    public int Length => _form.Count;

    public bool IsIndoors => _head.ContainsKey("kit");

    /// <exception cref="FormatException">The head has no such line.</exception>
    public string this[string key] => _head.GetValueOrDefault(key) ?? throw new FormatException($"The head has no '{key}'.");

    public static bool IsWalkable(char form) => form is not (Water or Blocked);

    /// <summary>From the south-west. Beyond the edges water goes on, and all else is blocked.</summary>
    public char FormAt(int x, int z) =>
        At(_form, x, z) is var form && (form == Water || (uint)x < Width && (uint)z < Length) ? form : Blocked;

    /// <summary>The ground layer that is painted there, if any. Beyond the edges their paint goes on.</summary>
    public int? PaintAt(int x, int z) =>
        _paint.Count > 0 && At(_paint, x, z) is var paint && char.IsDigit(paint) ? paint - '0' : null;

    private char At(List<string> grid, int x, int z) =>
        grid[Length - 1 - Math.Clamp(z, 0, Length - 1)][Math.Clamp(x, 0, Width - 1)];

    private void Read(string line, int number, List<string>? grid)
    {
        if (grid is null)
        {
            if (line.Split(' ', 2, StringSplitOptions.TrimEntries) is not [var key, var value] || !_head.TryAdd(key, value))
                throw new FormatException($"Line {number} is no new key with a value.");
            return;
        }

        string allowed = grid == _form ? Forms : Paints;
        if (line.AsSpan().ContainsAnyExcept(allowed) || _form.Count > 0 && line.Length != Width)
            throw new FormatException($"Line {number} must be as long as the form's first, and hold only {allowed}");
        grid.Add(line);
    }
}
