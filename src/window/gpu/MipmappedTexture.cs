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

    private static readonly delegate* unmanaged<int, uint*, void> Generate =
        (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");

    private static readonly delegate* unmanaged<int, uint, void> Bind =
        (delegate* unmanaged<int, uint, void>)Find("glBindTexture");

    private static readonly delegate* unmanaged<int, int, int, void> Set =
        (delegate* unmanaged<int, int, int, void>)Find("glTexParameteri");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> Upload =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");

    /// <param name="pixels">All levels, one behind the other.</param>
    public static uint Load(Color32* pixels, int width, int height, int levels)
    {
        if (Generate is null)
            return Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, levels);

        uint id;
        Generate(1, &id);
        Bind(Texture2D, id);
        Set(Texture2D, MaxLevel, levels - 1);
        Set(Texture2D, MinFilter, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        for (int level = 0; level < levels; level++)
        {
            Upload(Texture2D, level, Rgba8, width, height, 0, Rgba, Bytes, pixels);
            pixels += width * height;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return id;
    }

    /// <summary>Raylib shares the functions that it has found; on Windows it keeps them to itself.</summary>
    private static nint Find(string name) =>
        NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out nint library)
        && NativeLibrary.TryGetExport(library, "glad_" + name, out nint pointer) ? *(nint*)pointer : 0;
}
