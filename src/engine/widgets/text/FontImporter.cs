namespace SceneEngine;

/// <summary>Reads the measures of a baked font; its atlas lies beside them as "NAME_atlas".</summary>
internal sealed class FontImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".font"];

    public Type Makes => typeof(Font);

    public EngineObject Import(AssetFile file)
    {
        using FileStream stream = File.OpenRead(file.FullPath);
        return Font.Read(stream, file.Path + "_atlas");
    }
}
