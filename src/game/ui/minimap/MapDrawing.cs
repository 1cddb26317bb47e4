namespace ORV.Views;

/// <summary>Makes a calm, drawn map of a photograph: first by averaging it down, then by enlarging it with crisp edges.</summary>
internal static class MapDrawing
{
    /// <summary>How strongly an enlarged pixel sides with the neighbour that is most like it.</summary>
    private const float Crispness = 900;

    public static Texture AverageDown(Texture photograph, int factor)
    {
        var small = new Texture(Math.Max(1, photograph.Width / factor), Math.Max(1, photograph.Height / factor));
        for (int y = 0; y < small.Height; y++)
        {
            for (int x = 0; x < small.Width; x++)
            {
                var sum = Vector3.Zero;
                for (int i = 0; i < factor * factor; i++)
                    sum += At(photograph, x * factor + i % factor, y * factor + i / factor);
                small.Pixels[y * small.Width + x] = ToPixel(sum / (factor * factor));
            }
        }
        small.Apply();
        return small;
    }

    /// <summary>Blends the four nearest pixels, then leans towards those that are like the blend.</summary>
    public static Texture Enlarge(Texture map, int factor)
    {
        var large = new Texture(map.Width * factor, map.Height * factor);

        // Pixels are made at the first look, which must not be taken by several threads.
        _ = map.Pixels.Length + large.Pixels.Length;
        Parallel.For(0, large.Height, y =>
        {
            for (int x = 0; x < large.Width; x++)
                large.Pixels[y * large.Width + x] = ToPixel(Sample(map, (new Vector2(x, y) + new Vector2(0.5f)) / factor));
        });
        large.Apply();
        return large;
    }

    private static Vector3 Sample(Texture map, Vector2 place)
    {
        place -= new Vector2(0.5f);
        var (x, y) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        var (u, v) = (place.X - x, place.Y - y);
        Span<Vector3> colors = [At(map, x, y), At(map, x + 1, y), At(map, x, y + 1), At(map, x + 1, y + 1)];
        Span<float> shares = [(1 - u) * (1 - v), u * (1 - v), (1 - u) * v, u * v];
        var blend = colors[0] * shares[0] + colors[1] * shares[1] + colors[2] * shares[2] + colors[3] * shares[3];

        var (sum, total) = (Vector3.Zero, 0f);
        for (int i = 0; i < colors.Length; i++)
        {
            float weight = shares[i] / (1 + Crispness * Vector3.DistanceSquared(colors[i], blend));
            (sum, total) = (sum + colors[i] * weight, total + weight);
        }
        return sum / total;
    }

    private static Vector3 At(Texture picture, int x, int y)
    {
        var pixel = picture.Pixels[Math.Clamp(y, 0, picture.Height - 1) * picture.Width + Math.Clamp(x, 0, picture.Width - 1)];
        return new Vector3(pixel.R, pixel.G, pixel.B) / byte.MaxValue;
    }

    private static Color32 ToPixel(Vector3 color) => new Color(color.X, color.Y, color.Z, 1);
}
