namespace ORVTest.Game.MapGeneration;

/// <summary>A square terrain as a designer sketches it: rows of digits, the first row in the south.</summary>
public sealed class PaintedTerrain : Component
{
    /// <summary>Metres between two samples in x and z, and the height of a 9 in y.</summary>
    public Vector3 Scale = Vector3.One;
    public List<string> Heights = [];

    /// <summary>Each digit picks one of the <see cref="Layers"/>.</summary>
    public List<string> Paint = [];
    public List<Texture> Layers = [];

    public int HeightmapResolution => Heights.Count;

    public int HeightmapWidth => Heights[0].Length;

    public int SplatmapResolution => Paint.Count;

    /// <summary>By row and column, as shares of the full height.</summary>
    public float[,] GetHeights()
    {
        float[,] heights = new float[HeightmapResolution, HeightmapResolution];
        foreach (var (row, column, digit) in Digits(Heights))
            heights[row, column] = digit / 9f;
        return heights;
    }

    /// <summary>By row, column and layer.</summary>
    public float[,,] GetSplatWeights()
    {
        float[,,] weights = new float[SplatmapResolution, SplatmapResolution, Layers.Count];
        foreach (var (row, column, digit) in Digits(Paint))
            weights[row, column, digit] = 1;
        return weights;
    }

    private static IEnumerable<(int Row, int Column, int Digit)> Digits(List<string> rows) =>
        rows.SelectMany((line, row) => line.Select((digit, column) => (row, column, digit - '0')));
}
