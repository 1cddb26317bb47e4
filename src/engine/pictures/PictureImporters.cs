/*
 * Turns picture files into textures and sprites. A texture takes only its measures at import and
 * receives a callback that decodes the pixels on demand. A sprite loads the texture of the same
 * path through the resources, marks it as a sprite and adds the measures listed for its folder,
 * which are kept until Forget is called.
 */
using System.Text.Json;
using StbImageSharp;

namespace SceneEngine;

/// <summary>Reads only the size of a picture; most of those that a record names are never shown.</summary>
internal sealed class TextureImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".png", ".jpg"];

    public Type Makes => typeof(Texture);

    public EngineObject Placeholder => Texture.Missing;

    public EngineObject Import(AssetFile file)
    {
        using var stream = File.OpenRead(file.FullPath);
        var info = ImageInfo.FromStream(stream) ?? throw new InvalidDataException("This is no picture.");
        // Declared ahead because Read captures it. Read runs only when pixels are wanted, so it
        // sees an IsSprite that was set after this import.
        Texture texture = null!;
        return texture = new Texture(info.Width, info.Height, Read)
        {
            HasMipmaps = true,
            IsGrey = info.ColorComponents == ColorComponents.Grey,
        };

        Color32[] Read()
        {
            var pixels = ReadPixels(file, info.Width * info.Height);
            if (texture.IsSprite)
                ColorBleed.Spread(pixels, info.Width);
            return pixels;
        }
    }

    /// <summary>
    /// If the import yields null, magenta fills the picture, with as many pixels as the size read
    /// earlier demands.
    /// </summary>
    private static Color32[] ReadPixels(AssetFile file, int count) =>
        file.Import(static file => Texture.DecodePixels(File.ReadAllBytes(file.FullPath), out _, out _))
        ?? [.. Enumerable.Repeat<Color32>(Color.Magenta, count)];
}

/// <summary>Makes a sprite of a whole picture, with the measures that "slices.json" in its folder gives for its name.</summary>
internal sealed class SpriteImporter : IAssetImporter
{
    private readonly Dictionary<string, Dictionary<string, Measures>> _byFolder = [];

    public IReadOnlyList<string> Extensions => [".png", ".jpg"];

    public Type Makes => typeof(Sprite);

    public EngineObject Placeholder => Sprite.Missing;

    public EngineObject? Import(AssetFile file)
    {
        if (file.Resources.Load<Texture>(file.Path) is not { } texture)
            return null;

        // Has to be set before the pixels are decoded, or Read leaves out the colour bleeding.
        texture.IsSprite = true;
        var measures = MeasuresIn(file).GetValueOrDefault(file.Name);
        // Each measure falls back by itself: the texture's size, a centred pivot, no edges. A size
        // or pivot that is given needs at least two numbers.
        return new Sprite(texture)
        {
            Size = measures?.Size is { } size ? new Vector2(size) : texture.Size,
            Pivot = measures?.Pivot is { } pivot ? new Vector2(pivot) : new Vector2(0.5f),
            Border = ToEdges(measures?.Slice),
            Padding = ToEdges(measures?.Pad),
        };
    }

    /// <summary>
    /// Until this is called, changes to a list already read go unnoticed.
    /// </summary>
    public void Forget() => _byFolder.Clear();

    private Dictionary<string, Measures> MeasuresIn(AssetFile file)
    {
        var list = file.Resources.FindFile(file.Folder + "slices.json");
        // A folder without a list is stored as an empty dictionary, so it counts as read as well.
        if (!_byFolder.TryGetValue(file.Folder, out var measures))
            _byFolder[file.Folder] = measures = list?.Import(ReadMeasures) ?? [];
        return measures;
    }

    /// <summary>
    /// The web options ignore case in property names, so "pivot" fills Pivot; the sprite names used
    /// as keys must match exactly.
    /// </summary>
    private static Dictionary<string, Measures>? ReadMeasures(AssetFile file) =>
        JsonSerializer.Deserialize<Dictionary<string, Measures>>(File.ReadAllText(file.FullPath), JsonSerializerOptions.Web);

    /// <summary>
    /// Takes exactly four numbers, clockwise from the top: [8, 4, 6, 2] means top 8, right 4,
    /// bottom 6, left 2. Null or any other count gives the default.
    /// </summary>
    private static Edges ToEdges(float[]? sides) =>
        sides is [var top, var right, var bottom, var left] ? new Edges(top, right, bottom, left) : default;

    private sealed record Measures(float[]? Size, float[]? Pivot, float[]? Pad, float[]? Slice);
}
