namespace SceneEngine;

/// <summary>Reads the measures of a baked font; its atlas lies beside them as "NAME_atlas".</summary>
internal sealed class FontImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".font"];

    public Type Makes => typeof(Font);

    public EngineObject Import(AssetFile file)
    {
        string path = file.Path + "_atlas";
        var atlas = file.Resources.Load(path, typeof(Texture)) ?? file.Resources.PlaceholderFor(path, typeof(Texture), file.At());
        using var stream = File.OpenRead(file.FullPath);
        return Font.Read(stream, (Texture?)atlas);
    }
}
