using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>One texture on the graphics card.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    /// <summary>In hundredths of a level: shrunken pictures lean towards the sharper of their mipmaps.</summary>
    private const int MipmapBias = -50;

    private Texture2D _native;
    private FrameBuffer? _frameBuffer;
    private int _version;
    private bool _isGrey;
    private (TextureFilter Filter, bool Repeats)? _sampling;

    /// <summary>Has another thread read the pixels, if they must be uploaded before the texture can be drawn.</summary>
    public void Prepare(Texture texture)
    {
        if (IsBehind(texture))
            texture.DecodeAhead();
    }

    public Texture2D Follow(Texture texture, bool isTiled)
    {
        if (IsBehind(texture))
            Upload(texture);

        // A camera has drawn into it, and whoever asks for it reads that.
        if (_frameBuffer is not null)
            SoftwareDriver.StartPainting();

        var sampling = (texture.Filter, Repeats: isTiled || texture.Wrap == TextureWrap.Repeat);
        if (_sampling != sampling)
            SetSampling(sampling.Filter, sampling.Repeats);
        return _native;
    }

    /// <summary>Binds it if it is new, and so wants to be called before anything else is bound.</summary>
    public FrameBuffer GetFrameBuffer(Texture texture)
    {
        if (IsBehind(texture) && texture is { IsBlank: true, HasMipmaps: false })
            LoadEmpty(texture);
        else
            Follow(texture, isTiled: false);
        return _frameBuffer ??= new FrameBuffer(_native);
    }

    public void ReadBack(Texture texture)
    {
        void* pixels = Rlgl.ReadTexturePixels(_native.Id, _native.Width, _native.Height, Format);
        new ReadOnlySpan<Color32>(pixels, _native.Width * _native.Height).CopyTo(texture.Pixels);
        Raylib.MemFree(pixels);
        texture.Apply();
    }

    public void Dispose()
    {
        _frameBuffer?.Dispose();
        _frameBuffer = null;
        Rlgl.UnloadTexture(_native.Id);
    }

    private bool IsBehind(Texture texture) => _native.Id == 0 || _version != texture.Version;

    private void Upload(Texture texture)
    {
        // A driver that draws in software would take long for mipmaps, and paint them with fences that cannot be kept.
        if (texture.HasMipmaps || _native.Width != texture.Width || _native.Height != texture.Height || _isGrey != texture.IsGrey)
            Load(texture);
        else
            Update(texture);
        texture.ForgetDecodedPixels();
        (_version, _sampling) = (texture.Version, null);
    }

    private void Update(Texture texture)
    {
        fixed (Color32* pixels = texture.Pixels)
            Raylib.UpdateTexture(_native, pixels);
    }

    private void Load(Texture texture)
    {
        Dispose();
        var (width, height) = (texture.Width, texture.Height);
        _isGrey = texture.IsGrey;
        _native = new Texture2D { Width = width, Height = height, Mipmaps = 1, Format = Format };
        if (!texture.HasMipmaps)
        {
            fixed (Color32* pixels = texture.Pixels)
                _native.Id = Rlgl.LoadTexture(pixels, width, height, Format, 1);
            return;
        }

        var picture = texture.Pixels;
        int count = Mipmaps.CountPixels(width, height);
        var data = (Color32*)NativeMemory.Alloc((nuint)count, (nuint)sizeof(Color32));
        var levels = new Span<Color32>(data, count);
        picture.CopyTo(levels);
        Mipmaps.Fill(levels, width, height);
        _native.Mipmaps = Mipmaps.CountLevels(width, height);
        _native.Id = MipmappedTexture.Load(data, width, height, _native.Mipmaps, _isGrey);
        NativeMemory.Free(data);
    }

    /// <summary>What a camera draws over needs no pixels of its own.</summary>
    private void LoadEmpty(Texture texture)
    {
        Dispose();
        _native = new Texture2D { Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = Format };
        _native.Id = Rlgl.LoadTexture(null, texture.Width, texture.Height, Format, 1);
        (_version, _sampling, _isGrey) = (texture.Version, null, false);
        _frameBuffer = new FrameBuffer(_native);
        _frameBuffer.Bind();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    private void SetSampling(TextureFilter filter, bool repeats)
    {
        _sampling = (filter, repeats);
        bool blendsMipmaps = filter == TextureFilter.Bilinear && _native.Mipmaps > 1;
        int near = filter == TextureFilter.Nearest ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters(_native.Id, Rlgl.TEXTURE_MAG_FILTER, near);
        Rlgl.TextureParameters(_native.Id, Rlgl.TEXTURE_MIN_FILTER, blendsMipmaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : near);
        Rlgl.TextureParameters(_native.Id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, blendsMipmaps ? MipmapBias : 0);
        Raylib.SetTextureWrap(_native, repeats ? Raylib_cs.TextureWrap.Repeat : Raylib_cs.TextureWrap.Clamp);
    }
}
