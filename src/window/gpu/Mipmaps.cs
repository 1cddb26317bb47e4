using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>
/// Halves a picture again and again, down to a single pixel. Where no graphics card does it, the driver takes many times as long.
/// </summary>
internal static class Mipmaps
{
    private const uint EvenBytes = 0x00FF00FF;
    private const uint Rounding = 0x00020002;

    public static int CountLevels(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    /// <summary>Of all levels together.</summary>
    public static int CountPixels(int width, int height)
    {
        int count = width * height;
        while (width > 1 || height > 1)
        {
            (width, height) = (Half(width), Half(height));
            count += width * height;
        }
        return count;
    }

    /// <param name="levels">Starts with the picture itself; each level follows the one before.</param>
    public static void Fill(Span<Color32> levels, int width, int height)
    {
        var rest = MemoryMarshal.Cast<Color32, uint>(levels);
        while (width > 1 || height > 1)
        {
            var from = rest[..(width * height)];
            rest = rest[from.Length..];
            Shrink(from, width, height, rest);
            (width, height) = (Half(width), Half(height));
        }
    }

    private static int Half(int side) => Math.Max(1, side / 2);

    /// <summary>Each pixel becomes the mean of four.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Shrink(ReadOnlySpan<uint> from, int width, int height, Span<uint> to)
    {
        // A picture one pixel wide or high has no neighbour on that side.
        int right = width > 1 ? 1 : 0;
        int below = height > 1 ? width : 0;
        for (int y = 0, i = 0; y < Half(height); y++)
        {
            for (int x = 0, corner = 2 * y * width; x < Half(width); x++, i++, corner += 2)
                to[i] = Mean(from[corner], from[corner + right], from[corner + below], from[corner + below + right]);
        }
    }

    /// <summary>Two of the four bytes at a time, with room for the sum.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        uint even = (a & EvenBytes) + (b & EvenBytes) + (c & EvenBytes) + (d & EvenBytes) + Rounding;
        uint odd = (a >> 8 & EvenBytes) + (b >> 8 & EvenBytes) + (c >> 8 & EvenBytes) + (d >> 8 & EvenBytes) + Rounding;
        return (even >> 2 & EvenBytes) | (odd >> 2 & EvenBytes) << 8;
    }
}
