namespace ORV.StageGenerator;

/// <summary>A grid of noise that takes no memory: each cell is worked out when it is asked for.</summary>
public readonly record struct NoiseGrid(float OffsetX, float OffsetY, float Frequency, float Amplitude)
{
    private const float Spread = 1337;

    public float this[int x, int y] => Noise.Perlin(OffsetX + x * Frequency, OffsetY + y * Frequency) * Amplitude;

    /// <summary>Picks a place in the noise with two draws from the shared generator.</summary>
    public static NoiseGrid Draw(float frequency, float amplitude) =>
        new(RandomStream.Shared.NextValue() * Spread, RandomStream.Shared.NextValue() * Spread, frequency, amplitude);

    public void Fill(float[,] grid)
    {
        int length = grid.GetLength(1);
        for (int x = 0; x < grid.GetLength(0); x++)
            FillLine(x, grid.Cells().Slice(x * length, length));
    }

    /// <summary>The cells [x, 0], [x, 1] and so on.</summary>
    public void FillLine(int x, Span<float> line)
    {
        for (int y = 0; y < line.Length; y++)
            line[y] = this[x, y];
    }
}
