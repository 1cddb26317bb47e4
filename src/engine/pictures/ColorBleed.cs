using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>Gives clear pixels the colour of the nearest visible one, so that filtering leaves no dark fringe.</summary>
internal static class ColorBleed
{
    /// <summary>Below all pixels that can be seen at all: the opacity is the highest byte.</summary>
    private const uint MostOfClear = 0x00FFFFFF;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Spread(Span<Color32> pixels, int width)
    {
        if (!MemoryMarshal.Cast<Color32, uint>(pixels).ContainsAnyInRange(0u, MostOfClear))
            return;

        bool[] isColored = new bool[pixels.Length];
        int[] queue = new int[pixels.Length];
        int count = 0;
        for (int i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].A > 0)
            {
                isColored[i] = true;
                queue[count++] = i;
            }
        }

        for (int next = 0; next < count && count < pixels.Length; next++)
        {
            int from = queue[next];
            int x = from % width;
            ReadOnlySpan<int> neighbours = [x > 0 ? from - 1 : -1, x < width - 1 ? from + 1 : -1, from - width, from + width];
            foreach (int to in neighbours)
            {
                if (to >= 0 && to < pixels.Length && !isColored[to])
                {
                    pixels[to] = pixels[from] with { A = 0 };
                    isColored[to] = true;
                    queue[count++] = to;
                }
            }
        }
    }
}
