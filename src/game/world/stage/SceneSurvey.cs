using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;

namespace ORV.Services;

/// <summary>The lie of a scene's land, from which its map is drawn: where one can walk, and outdoors the ground.</summary>
/// <param name="Size">In metres, from the world's origin.</param>
/// <param name="Blocked">[x, z]; true is where nobody can walk, whatever else stands in the ways.</param>
/// <param name="Corner">The outer corner of the first cell.</param>
/// <param name="Ground">None indoors, where all that is blocked is solid rock.</param>
public sealed record SceneSurvey(Vector2 Size, bool[,] Blocked, Vector2 Corner, float CellSize, HeightMap? Ground = null)
{
    /// <summary>What blocks in this circle is no land, but the large thing that the stage is known by.</summary>
    public (Vector2 Middle, float Radius) Landmark { get; init; }

    /// <summary>Deeper than this, in metres, the sea is dark.</summary>
    private const float Shallows = 0.5f;

    private readonly Lazy<byte[,]> _layers = new(() => FindStrongestLayers(Ground?.GetSplatmapData()));

    /// <summary>Land without ways and walls.</summary>
    public static SceneSurvey Level(Vector2 size) => new(size, new bool[3, 3], -size, MathF.Max(size.X, size.Y));

    /// <summary>What one colour of the map stands for.</summary>
    public enum Kind : byte { Rock, Sea, Shallows, Way, Bank, Landmark }

    /// <summary>The layer of paint tells ground of one kind apart.</summary>
    public (Kind Kind, int Layer) At(Vector2 place)
    {
        if (Ground is null)
            return (IsWay(place) ? Kind.Way : Kind.Rock, 0);

        float height = Ground.GetWorldYForWorldCoordinates(place.X, place.Y);
        return height < -Shallows ? (Kind.Sea, 0)
            : height < 0 ? (Kind.Shallows, 0)
            : IsWay(place) ? (Kind.Way, LayerAt(place))
            : Vector2.Distance(place, Landmark.Middle) < Landmark.Radius ? (Kind.Landmark, 0)
            : (Kind.Bank, LayerAt(place));
    }

    /// <summary>Blends the cell with those around it, as a smooth curve would, which takes the steps off the grid.</summary>
    private bool IsWay(Vector2 place)
    {
        var cell = (place - Corner) / CellSize;
        var (x, z) = (Maths.FloorToInt(cell.X), Maths.FloorToInt(cell.Y));
        var (u, v) = (cell.X - x, cell.Y - z);
        return Row(z - 1) * (1 - v) * (1 - v) / 2 + Row(z) * (0.5f + v - v * v) + Row(z + 1) * v * v / 2 > 0.5f;

        float Row(int row) =>
            Open(x - 1, row) * (1 - u) * (1 - u) / 2 + Open(x, row) * (0.5f + u - u * u) + Open(x + 1, row) * u * u / 2;
    }

    private float Open(int x, int z) => Blocked.Contains(x, z) && !Blocked[x, z] ? 1 : 0;

    /// <summary>The layer to which most of the four nearest texels belong, the nearer counting more.</summary>
    private int LayerAt(Vector2 place)
    {
        byte[,] layers = _layers.Value;
        int last = layers.GetLength(0) - 1;
        var texel = Vector2.Clamp(place / Size * layers.GetLength(0) - new Vector2(0.5f), Vector2.Zero, new Vector2(last));
        var (x, z) = ((int)texel.X, (int)texel.Y);
        var (east, north) = (Math.Min(x + 1, last), Math.Min(z + 1, last));
        var (u, v) = (texel.X - x, texel.Y - z);
        var (a, b, c, d) = (layers[x, z], layers[east, z], layers[x, north], layers[east, north]);
        if (a == b && b == c && c == d)
            return a;

        var (best, most) = (a, 0f);
        foreach (byte layer in (ReadOnlySpan<byte>)[a, b, c, d])
        {
            float share = (a == layer ? (1 - u) * (1 - v) : 0) + (b == layer ? u * (1 - v) : 0)
                + (c == layer ? (1 - u) * v : 0) + (d == layer ? u * v : 0);
            if (share > most)
                (best, most) = (layer, share);
        }
        return best;
    }

    /// <summary>The plain ground, layer 0, is what the others leave.</summary>
    private static byte[,] FindStrongestLayers(SplatmapData? paint)
    {
        if (paint?.GetSplattingWeights() is not { } weights)
            return new byte[1, 1];

        byte[,] strongest = new byte[weights.GetLength(0), weights.GetLength(1)];
        foreach (var (x, z) in strongest.Positions())
        {
            var (most, rest) = (0f, 1f);
            for (int layer = 1; layer < weights.GetLength(2); layer++)
            {
                float weight = weights[x, z, layer];
                rest -= weight;
                if (weight > most)
                    (strongest[x, z], most) = ((byte)layer, weight);
            }
            if (rest > most)
                strongest[x, z] = 0;
        }
        return strongest;
    }
}
