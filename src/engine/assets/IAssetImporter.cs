namespace SceneEngine;

/// <summary>Turns one kind of file into one kind of asset. Importers are found by their class; nobody registers them.</summary>
public interface IAssetImporter
{
    /// <summary>With their dots.</summary>
    IReadOnlyList<string> Extensions { get; }

    /// <summary>The class, or the base class, of what it makes.</summary>
    Type Makes { get; }

    /// <summary>What stands in, clearly marked, where a file refers to an asset of this kind that is missing.</summary>
    EngineObject? Placeholder => null;

    /// <summary>Whether the file has a format of this importer's own, which no other importer is asked to read.</summary>
    bool Claims(AssetFile file) => false;

    /// <summary>Starts on another thread what <see cref="Import"/> will need; none if there is nothing of that kind.</summary>
    Task? ReadAhead(AssetFile file) => null;

    /// <summary>Drops what it remembers of files, which have changed.</summary>
    void Forget() { }

    /// <summary>None if the file holds nothing of this kind. May throw for a broken file.</summary>
    EngineObject? Import(AssetFile file);
}

/// <summary>Gives the text of a file as it is.</summary>
internal sealed class TextImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".txt", ".xml", ".json", ".glsl"];

    public Type Makes => typeof(TextAsset);

    public EngineObject Import(AssetFile file) => new TextAsset(File.ReadAllText(file.FullPath));
}
