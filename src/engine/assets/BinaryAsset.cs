namespace SceneEngine;

/// <summary>The bytes of a shipped file whose format only the game knows.</summary>
public sealed class BinaryAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;
}

/// <summary>Gives the bytes of a file as they are.</summary>
internal sealed class BinaryImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".bytes"];

    public Type Makes => typeof(BinaryAsset);

    public EngineObject Import(AssetFile file) => new BinaryAsset(File.ReadAllBytes(file.FullPath));
}
