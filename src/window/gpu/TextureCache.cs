using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// The engine's textures on the graphics card, bottom row first. They follow changes, and go when their texture has gone.
/// </summary>
internal sealed class TextureCache : IDisposable
{
    private readonly NativeCache<Texture, GpuTexture> _textures = new(_ => new GpuTexture());

    private readonly LayerStacks _stacks = new();

    public int Count => _textures.Count;

    /// <summary>Called for all that a picture needs before the first is drawn, it has them read side by side.</summary>
    public void Prepare(Texture texture) => _textures[texture].Prepare(texture);

    /// <param name="isTiled">Makes it repeat, whatever its own setting.</param>
    public Texture2D Get(Texture texture, bool isTiled = false) => _textures[texture].Follow(texture, isTiled);

    public void PrepareStack(ReadOnlySpan<Texture> layers) => _stacks.Get(layers).DecodeAhead();

    public Texture2D GetStack(ReadOnlySpan<Texture> layers) => Get(_stacks.Get(layers), isTiled: true);

    public FrameBuffer GetFrameBuffer(Texture texture) => _textures[texture].GetFrameBuffer(texture);

    /// <summary>Copies what was drawn into a texture to its pixels.</summary>
    public void ReadBack(Texture texture) => _textures[texture].ReadBack(texture);

    public void ReleaseUnused() => _textures.ReleaseUnused();

    public void Dispose() => _textures.Dispose();
}
