namespace SceneEngine;

/// <summary>Smooth noise that is the same in every run and on every machine.</summary>
public static class Noise
{
    private static readonly byte[] Shuffled = Shuffle();

    /// <summary>From 0 to 1, with features about one unit wide; 0.5 at whole coordinates, repeating every 256.</summary>
    public static float Perlin(float x, float y)
    {
        float cellX = MathF.Floor(x);
        float cellY = MathF.Floor(y);
        x -= cellX;
        y -= cellY;

        int row = (int)cellY;
        int left = Shuffled[(int)cellX & 255] + row;
        int right = Shuffled[(int)cellX + 1 & 255] + row;
        float across = Fade(x);
        float below = Blend(Slope(left, x, y), Slope(right, x - 1, y), across);
        float above = Blend(Slope(left + 1, x, y - 1), Slope(right + 1, x - 1, y - 1), across);
        return 0.5f + 0.5f * Blend(below, above, Fade(y));
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    // Spelled out, since a fused multiply-add would round differently from one processor to the next.
    private static float Blend(float from, float to, float factor) => from + (to - from) * factor;

    private static float Slope(int corner, float x, float y)
    {
        const float Straight = 1.41421354f;
        ReadOnlySpan<float> alongX = [1, -1, 1, -1, Straight, -Straight, 0, 0];
        ReadOnlySpan<float> alongY = [1, 1, -1, -1, 0, 0, Straight, -Straight];
        int direction = Shuffled[corner & 255] & 7;
        return alongX[direction] * x + alongY[direction] * y;
    }

    private static byte[] Shuffle()
    {
        var random = new RandomStream(seed: 1);
        byte[] order = new byte[256];
        for (int i = 0; i < order.Length; i++)
        {
            int place = random.Range(0, i + 1);
            order[i] = order[place];
            order[place] = (byte)i;
        }
        return order;
    }
}
