using System.Runtime.InteropServices;
using StbImageSharp;
using StbImageWriteSharp;

namespace SceneEngine;

public enum TextureFilter
{
    Bilinear,
    Nearest,
}

public enum TextureWrap
{
    Clamp,
    Repeat,
}

/// <summary>A picture with its pixels. Like everything else it counts from the bottom left.</summary>
public class Texture : Asset
{
    private Color32[]? _pixels;
    private Func<Color32[]>? _decode;
    private Task<Color32[]>? _decoding;
    private bool _isInWindow;

    /// <summary>A picture of transparent black.</summary>
    public Texture(int width, int height) => Resize(width, height);

    /// <summary>A picture whose pixels are only fetched when somebody needs them.</summary>
    internal Texture(int width, int height, Func<Color32[]> decode) : this(width, height) => _decode = decode;

    public static Texture White { get; } = Checkered("White", Color.White, Color.White);

    /// <summary>Stands in for a picture that is missing, and is meant to be noticed.</summary>
    public static Texture Missing { get; } = Checkered("Missing", Color.Magenta, Color.Black);

    public int Width { get; private set; }

    public int Height { get; private set; }

    public Vector2 Size => new(Width, Height);

    public TextureFilter Filter { get; set; }

    public TextureWrap Wrap { get; set; }

    public bool HasMipmaps { get; set; }

    /// <summary>Row by row from the bottom. Changes are drawn after <see cref="Apply"/>.</summary>
    public Span<Color32> Pixels => _pixels ??= TakeDecoded() ?? new Color32[Width * Height];

    /// <summary>Counts the calls of <see cref="Apply"/>, so that the window knows when its copy is old.</summary>
    public int Version { get; private set; }

    /// <summary>True once a camera has drawn into it: where it is half clear, its colours are half as bright.</summary>
    internal bool IsCameraPicture { get; set; }

    /// <summary>True for as long as nobody has looked at its pixels or written any.</summary>
    internal bool IsBlank => _pixels is null && _decode is null;

    /// <summary>True for a shipped sprite: the colour of its clear pixels means nothing, and the window may change it.</summary>
    internal bool IsSprite { get; set; }

    /// <summary>True for a shipped picture of greys alone, of which the window keeps one number a pixel.</summary>
    internal bool IsGrey { get => field && _decode is not null; init; }

    /// <summary>Reads a PNG or JPEG file's content.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public static Texture Decode(byte[] file)
    {
        var pixels = DecodePixels(file, out int width, out int height);
        return new Texture(width, height) { _pixels = pixels };
    }

    /// <inheritdoc cref="Decode"/>
    internal static Color32[] DecodePixels(byte[] file, out int width, out int height)
    {
        ImageResult image;
        try
        {
            image = ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            throw new InvalidDataException("This is no picture, or only a part of one.", exception);
        }

        (width, height) = (image.Width, image.Height);
        var pixels = GC.AllocateUninitializedArray<Color32>(width * height);
        CopyUpsideDown(MemoryMarshal.Cast<byte, Color32>(image.Data), pixels, width);
        return pixels;
    }

    public Color GetPixel(int x, int y) => Pixels[Within(y, Height) * Width + Within(x, Width)];

    /// <summary>Does nothing outside the picture.</summary>
    public void SetPixel(int x, int y, Color color)
    {
        if ((uint)x < Width && (uint)y < Height)
            Pixels[y * Width + x] = color;
    }

    /// <summary>The blend of the four pixels around a point; 0 and 1 are the picture's edges.</summary>
    public Color GetPixelBilinear(float u, float v)
    {
        var (x, y) = (u * Width - 0.5f, v * Height - 0.5f);
        var (left, bottom) = (Maths.FloorToInt(x), Maths.FloorToInt(y));
        return Color.Lerp(
            Color.Lerp(GetPixel(left, bottom), GetPixel(left + 1, bottom), x - left),
            Color.Lerp(GetPixel(left, bottom + 1), GetPixel(left + 1, bottom + 1), x - left),
            y - bottom);
    }

    /// <summary>Says that the pixels have changed.</summary>
    public void Apply()
    {
        _ = Pixels;
        _decode = null;
        Version++;
    }

    /// <summary>Gives it a new size and empties it.</summary>
    public void Resize(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        (Width, Height, _pixels, _decode) = (width, height, null, null);
        Version++;
    }

    public Texture Copy()
    {
        var copy = new Texture(Width, Height) { Name = Name + "(Clone)", Filter = Filter, Wrap = Wrap, HasMipmaps = HasMipmaps };
        Pixels.CopyTo(copy.Pixels);
        return copy;
    }

    public byte[] EncodePng()
    {
        byte[] rows = new byte[Width * Height * 4];
        CopyUpsideDown(Pixels, MemoryMarshal.Cast<byte, Color32>(rows.AsSpan()), Width);
        using var png = new MemoryStream();
        new ImageWriter().WritePng(rows, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, png);
        return png.ToArray();
    }

    /// <summary>
    /// Starts to read the file on another thread, unless the window has a copy; whoever needs the pixels first waits for the
    /// rest.
    /// </summary>
    public void DecodeAhead()
    {
        if (_pixels is null && _decode is not null && !_isInWindow)
            _decoding ??= Task.Run(_decode);
    }

    /// <summary>True while another thread reads its file.</summary>
    internal bool IsBeingRead => _decoding is { IsCompleted: false };

    /// <summary>Frees the pixels of an unchanged file once the window has its copy; they are read again on demand.</summary>
    internal void ForgetDecodedPixels()
    {
        _isInWindow = true;
        if (_decode is not null)
            _pixels = null;
    }

    private Color32[]? TakeDecoded()
    {
        var decoding = _decode is null ? null : _decoding;
        _decoding = null;
        return decoding?.GetAwaiter().GetResult() ?? _decode?.Invoke();
    }

    private int Within(int index, int length) =>
        Wrap == TextureWrap.Repeat ? (index % length + length) % length : Maths.Clamp(index, 0, length - 1);

    private static void CopyUpsideDown(ReadOnlySpan<Color32> from, Span<Color32> to, int width)
    {
        for (int start = 0; start < from.Length; start += width)
            from.Slice(start, width).CopyTo(to[(to.Length - start - width)..]);
    }

    private static Texture Checkered(string name, Color even, Color odd)
    {
        const int Side = 4;
        var texture = new Texture(Side, Side) { Name = name, Filter = TextureFilter.Nearest };
        for (int i = 0; i < Side * Side; i++)
            texture.Pixels[i] = (i + i / Side) % 2 == 0 ? even : odd;
        return texture;
    }
}
