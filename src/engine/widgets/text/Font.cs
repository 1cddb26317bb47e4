using System.Text.Json;

namespace SceneEngine;

/// <summary>One letter of a font: its step and its box around the pen in ems, y up, and its place in the atlas.</summary>
internal readonly record struct Glyph(float Advance, Rect Box, Rect Uv);

/// <summary>The measures of a typeface and the distance-field atlas from which it is drawn at any size.</summary>
public sealed class Font : Asset
{
    /// <summary>The font of texts that name none.</summary>
    public const string DefaultPath = "fonts/text";

    private const char Replacement = '\ufffd';

    // The outermost texels of a glyph's distance field are no longer exact.
    private const float LowestEdge = 0.05f;

    private readonly Dictionary<char, Glyph> _glyphs = [];
    private readonly Dictionary<(char, char), float> _kerning = [];
    private Glyph _missing = new(0.5f, default, default);

    /// <summary>Measures each character as half an em wide and draws nothing: for worlds that have no fonts.</summary>
    internal Font()
    {
    }

    /// <summary>The height of capital letters in ems.</summary>
    public float CapHeight { get; private init; } = 0.7f;

    /// <summary>How far from a letter's edge the atlas knows distances, in ems; no outline can be wider.</summary>
    public float Spread { get; private init; } = 1;

    internal Texture? Atlas { get; private init; }

    public bool Has(char character) => _glyphs.ContainsKey(character);

    internal Glyph GlyphOf(char character) => _glyphs.GetValueOrDefault(character, _missing);

    internal float Kerning(char first, char second) => _kerning.GetValueOrDefault((first, second));

    /// <summary>The value of the distance field at which a letter ends that is thickened by this many ems.</summary>
    internal float EdgeOf(float widening) => MathF.Max(LowestEdge, (1 - widening / Spread) / 2);

    /// <summary>Reads what <c>art/fonts/bake.py</c> writes.</summary>
    internal static Font Read(Stream stream, Texture? atlas)
    {
        using var document = JsonDocument.Parse(stream);
        var root = document.RootElement;
        float em = root.GetProperty("em").GetSingle();
        var atlasSize = PairAt(root.GetProperty("atlasSize"), 0);
        var font = new Font
        {
            Atlas = atlas,
            CapHeight = root.GetProperty("capHeight").GetSingle() / em,
            Spread = root.GetProperty("spread").GetSingle() / em,
        };

        foreach (var glyph in root.GetProperty("glyphs").EnumerateObject())
            font._glyphs[glyph.Name[0]] = ReadGlyph(glyph.Value, em, atlasSize);

        foreach (var pair in root.GetProperty("kerning").EnumerateObject())
            font._kerning[(pair.Name[0], pair.Name[1])] = pair.Value.GetSingle() / em;

        font._missing = font.GlyphOf(Replacement);
        return font;
    }

    // The file counts texels, and the atlas rows from the top.
    private static Glyph ReadGlyph(JsonElement numbers, float em, Vector2 atlasSize)
    {
        var topLeft = PairAt(numbers, 1);
        var place = PairAt(numbers, 3);
        var size = PairAt(numbers, 5);
        var box = new Rect(new Vector2(topLeft.X, topLeft.Y - size.Y) / em, size / em);
        var uv = new Rect(new Vector2(place.X, atlasSize.Y - place.Y - size.Y) / atlasSize, size / atlasSize);
        return new Glyph(numbers[0].GetSingle() / em, box, uv);
    }

    private static Vector2 PairAt(JsonElement numbers, int index) =>
        new(numbers[index].GetSingle(), numbers[index + 1].GetSingle());
}
