/*
 * Works out each new pixel from a copy of the old ones and writes the result back into the same
 * texture. Point and Bilinear differ in the colour function they hand to Repaint, which does the
 * resizing.
 */
namespace ORV.Utils;

/// <summary>Gives a texture another size, in place.</summary>
public static class TextureScalingHelper
{
    /// <summary>Takes the nearest pixel: edges stay hard.</summary>
    public static void Point(Texture texture, int newWidth, int newHeight)
    {
        var source = Picture.Of(texture);
        // Integer division rounds down: from 4 columns to 2, x = 1 gives 1 * 4 / 2 = 2, so columns
        // 0 and 2 are taken.
        Repaint(texture, newWidth, newHeight, (x, y) => source.At(x * source.Width / newWidth, y * source.Height / newHeight));
    }

    /// <summary>Mixes the four pixels around each place.</summary>
    public static void Bilinear(Texture texture, int newWidth, int newHeight)
    {
        var source = Picture.Of(texture);
        // From 3 columns to 4 the step is 2 / 4 = 0.5, which samples 0, 0.5, 1 and 1.5.
        var step = new Vector2(source.Width - 1, source.Height - 1) / new Vector2(newWidth, newHeight);
        Repaint(texture, newWidth, newHeight, (x, y) => source.Between(x * step.X, y * step.Y));
    }

    private static void Repaint(Texture texture, int width, int height, Func<int, int, Color32> colorAt)
    {
        var pixels = new Color32[width * height];
        // Each row fills its own part of the array, so no lock is needed, but colorAt runs on
        // several threads at once.
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
                pixels[y * width + x] = colorAt(x, y);
        });
        texture.Resize(width, height);
        texture.HasMipmaps = false;
        pixels.CopyTo(texture.Pixels);
        texture.Apply();
    }

    /// <summary>A copy of a texture's pixels that other threads may read.</summary>
    private sealed record Picture(Color32[] Pixels, int Width, int Height)
    {
        public static Picture Of(Texture texture) => new(texture.Pixels.ToArray(), texture.Width, texture.Height);

        /// <summary>
        /// Only the upper edges are clamped, so x and y must not be negative. In a source one pixel
        /// wide, Between asks for column 1 and gets column 0.
        /// </summary>
        public Color32 At(int x, int y) => Pixels[Math.Min(y, Height - 1) * Width + Math.Min(x, Width - 1)];

        public Color Between(float x, float y)
        {
            var (column, row) = ((int)x, (int)y);
            var lower = Color.Lerp(At(column, row), At(column + 1, row), x - column);
            var upper = Color.Lerp(At(column, row + 1), At(column + 1, row + 1), x - column);
            return Color.Lerp(lower, upper, y - row);
        }
    }
}
