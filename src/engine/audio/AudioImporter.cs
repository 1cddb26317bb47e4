/*
 * Turns whole sound files into clips, still encoded; the AudioClip constructor throws on bytes it
 * cannot measure.
 */
namespace SceneEngine;

/// <summary>Reads a sound file into a clip.</summary>
internal sealed class AudioImporter : IAssetImporter
{
    public IReadOnlyList<string> Extensions => [".ogg", ".wav"];

    public Type Makes => typeof(AudioClip);

    /// <summary>
    /// Each read builds a new clip.
    /// </summary>
    public EngineObject Placeholder => AudioClip.CreatePlaceholder();

    public EngineObject Import(AssetFile file) => new AudioClip(File.ReadAllBytes(file.FullPath));
}
