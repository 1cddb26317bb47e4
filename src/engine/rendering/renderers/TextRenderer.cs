/*
 * Lays out rich text as a mesh of textured quads, two triangles a glyph, and draws it with the
 * font's atlas. Setters that affect the layout or colours go through Change, which only marks the
 * mesh as outdated. The next read of ShownMesh rebuilds it in SetLetters, so several changes in a
 * row cost one rebuild. Corners works in units of the font size and scales to metres at the end.
 */
namespace SceneEngine;

/// <summary>Shows rich text in the world, centred on its object, in the object's x and y.</summary>
public sealed class TextRenderer : MeshRenderer
{
    private const string ShaderPath = "shaders/text";
    private const float LineHeight = 1.15f;

    private readonly Mesh _letters = new() { Name = "Text" };
    private bool _isOutdated = true;

    public TextRenderer() => CastsShadows = false;

    public string Value { get; set => Change(ref field, value); } = "";

    /// <summary>None stands for <see cref="Font.DefaultPath"/>.</summary>
    public Font? Font { get; set => Change(ref field, value); }

    /// <summary>In metres, like the outline.</summary>
    public float FontSize { get; set => Change(ref field, value); } = 0.34f;

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    public float OutlineWidth { get; set => Change(ref field, value); }

    public Color OutlineColor { get; set => Change(ref field, value); } = Color.Black;

    /// <summary>Unlike the colours, it can change in every frame at no cost.</summary>
    public float Opacity { get; set; } = 1;

    public override Mesh ShownMesh
    {
        get
        {
            if (_isOutdated)
                SetLetters();
            return _letters;
        }
    }

    private Font ShownFont => Font ?? World.Widgets.DefaultFont;

    internal override void Draw(RenderList list)
    {
        var instance = new Instance(Transform.LocalToWorld, Color.White with { A = Opacity });
        // The order matters: reading ShownMesh brings _letters up to date before it is handed on,
        // and at zero opacity no rebuild happens. Empty text adds nothing.
        if (Opacity > 0 && ShownMesh.Vertices.Length > 0)
            list.Add(new Surface(_letters, 0, GetMaterial(0), ShownFont.Atlas), instance);
    }

    protected override void Destroyed() => _letters.Destroy();

    private protected override Material GetUsualMaterial(int index) => World.Rendering.GetPlainMaterial(ShaderPath);

    private void SetLetters()
    {
        _isOutdated = false;
        var paragraph = new Paragraph();
        // The outline width is in metres, so it is divided by the font size to match the
        // paragraph's units.
        paragraph.Set(Value, isRich: true, ShownFont, OutlineWidth / FontSize);
        paragraph.Break(float.PositiveInfinity);

        // Layer by layer, so that no outline covers the letter before it.
        List<Corner> corners = OutlineWidth > 0 ? [.. Corners(paragraph, OutlineWidth, OutlineColor)] : [];
        corners.AddRange(Corners(paragraph, 0, solid: null));

        _letters.Clear();
        _letters.Vertices = [.. corners.Select(corner => corner.Position)];
        _letters.Uvs = [.. corners.Select(corner => corner.Uv)];
        _letters.Colors = [.. corners.Select(corner => corner.Color)];
        // Corners are not shared between triangles, so the indices simply count up, six for each
        // glyph.
        _letters.Triangles = [.. Enumerable.Range(0, corners.Count)];
    }

    private IEnumerable<Corner> Corners(Paragraph paragraph, float widening, Color? solid)
    {
        Vector2[] twoTriangles = [new(0, 0), new(0, 1), new(1, 1), new(0, 0), new(1, 1), new(1, 0)];
        float edge = ShownFont.EdgeOf(widening / FontSize);
        // Centres the block from the lowest baseline to the top of the first line's capitals. With
        // two lines and a capital height of 0.7, the baselines are 0.225 and -0.925, and the
        // capitals reach up to 0.925.
        float baseline = ((paragraph.Lines.Count - 1) * LineHeight - ShownFont.CapHeight) / 2;
        foreach (var line in paragraph.Lines)
        {
            for (int i = line.Start; i < line.End; i++)
            {
                var letter = paragraph.Letters[i];
                var glyph = ShownFont.GlyphOf(letter.Character);
                // Each line is centred by itself: one of width 4 starts at -2.
                var pen = new Vector2(paragraph.Distance(line.Start, i) - line.Width / 2, baseline);
                foreach (var share in twoTriangles)
                {
                    yield return new Corner(
                        new Vector3((pen + glyph.Box.Min + glyph.Box.Size * share) * FontSize, 0),
                        new Vector3(glyph.Uv.Min + glyph.Uv.Size * share, edge),
                        solid ?? letter.Color ?? Color);
                }
            }

            baseline -= LineHeight;
        }
    }

    private void Change<T>(ref T storage, T value)
    {
        // Or-ing keeps an earlier change pending when a later value is equal.
        _isOutdated |= !EqualityComparer<T>.Default.Equals(storage, value);
        storage = value;
    }

    /// <summary>The third part of <paramref name="Uv"/> is the value of the distance field at which the letter ends.</summary>
    private readonly record struct Corner(Vector3 Position, Vector3 Uv, Color Color);
}
