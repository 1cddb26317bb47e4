using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// Tells the driver how many levels will come before the first one does. Raylib tells it afterwards, for which a software
/// driver makes room twice, clears it twice, and copies.
/// </summary>
internal static unsafe class MipmappedTexture
{
    private const int Texture2D = 0x0DE1, MaxLevel = 0x813D, MinFilter = 0x2801, Rgba = 0x1908, Rgba8 = 0x8058, Bytes = 0x1401;
    private const int Red = 0x1903, Red8 = 0x8229, GreenFrom = 0x8E43, BlueFrom = 0x8E44;

    /// <summary>Where Raylib notes the driver's functions, which a later window may find elsewhere.</summary>
    private static readonly nint* Generate = Find("glGenTextures"), Bind = Find("glBindTexture"),
        Set = Find("glTexParameteri"), Upload = Find("glTexImage2D");

    /// <param name="pixels">All levels, one behind the other.</param>
    /// <param name="isGrey">Keeps only their red, and shows it as all three colours.</param>
    public static uint Load(Color32* pixels, int width, int height, int levels, bool isGrey)
    {
        if (Generate is null)
            return Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, levels);

        var set = (delegate* unmanaged<int, int, int, void>)*Set;
        var upload = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)*Upload;
        uint id;
        ((delegate* unmanaged<int, uint*, void>)*Generate)(1, &id);
        ((delegate* unmanaged<int, uint, void>)*Bind)(Texture2D, id);
        set(Texture2D, MaxLevel, levels - 1);
        set(Texture2D, MinFilter, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        if (isGrey)
        {
            set(Texture2D, GreenFrom, Red);
            set(Texture2D, BlueFrom, Red);
        }
        for (int level = 0; level < levels; level++)
        {
            upload(Texture2D, level, isGrey ? Red8 : Rgba8, width, height, 0, Rgba, Bytes, pixels);
            pixels += width * height;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return id;
    }

    /// <summary>Raylib shares the functions that it has found; on Windows it keeps them to itself.</summary>
    private static nint* Find(string name) =>
        NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out nint library)
        && NativeLibrary.TryGetExport(library, "glad_" + name, out nint pointer) ? (nint*)pointer : null;
}
