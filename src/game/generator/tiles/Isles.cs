using System.Numerics.Tensors;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>
/// Leaves isles and headlands in wide open ground, on which palms and rocks will grow: wherever one stands, an edge is in sight.
/// </summary>
/// <param name="isFree">Changed in place.</param>
/// <param name="outline">Gives each isle its shape, with noise from 0 to 1.</param>
internal sealed class Isles(bool[,] isFree, NoiseGrid outline)
{
    /// <summary>Pixels to the next wall from which on a place is too open.</summary>
    private const float Open = 4.4f;

    /// <summary>Pixels from an isle to the next wall, which leave a way of three.</summary>
    private const float Margin = 4.1f;

    private const float Smallest = 2.3f;
    private const float Largest = 4;

    /// <summary>Every isle contains this disc; anything smaller would sink into the ground, and block unseen.</summary>
    private const float Core = 1.8f;

    /// <summary>How much longer than broad an isle may be.</summary>
    private const float Stretch = 0.8f;

    /// <summary>Pixels by which the shore wavers.</summary>
    private const float Ripple = 0.8f;

    /// <summary>No place is farther from its nearest wall than this.</summary>
    private const int Farthest = 16;

    /// <summary>Pixels from each free one to the nearest wall.</summary>
    private readonly float[,] _room = ArrayMaskTool.MeasureDistances(isFree, to: false);

    public void Leave()
    {
        while (FindWidest() is var middle && RoomAt(middle) is >= Open and var room)
        {
            if (room >= Margin + Smallest)
                Raise(middle, MathF.Min(room - Margin, Largest));
            else
                Raise(Vector2.Round(Vector2.Lerp(FindWall(middle), middle, 0.3f)), Smallest);
            // However the shore turned out, this place is done.
            _room[(int)middle.X, (int)middle.Y] = 0;
        }
    }

    private float RoomAt(Vector2 place) => _room[(int)place.X, (int)place.Y];

    private Vector2 FindWidest()
    {
        var cells = _room.Cells();
        int widest = cells.IndexOf(TensorPrimitives.Max<float>(cells));
        return new Vector2(widest / _room.GetLength(1), widest % _room.GetLength(1));
    }

    private Vector2 FindWall(Vector2 place) =>
        Around(place, Farthest).Where(cell => !isFree[cell.X, cell.Y]).Select(cell => new Vector2(cell.X, cell.Y))
            .MinBy(wall => Vector2.DistanceSquared(wall, place));

    private IEnumerable<(int X, int Y)> Around(Vector2 place, int reach) =>
        ArrayMaskTool.Around(((int)place.X, (int)place.Y), reach).Where(cell => isFree.Contains(cell.X, cell.Y));

    private void Raise(Vector2 middle, float radius)
    {
        float length = 1 + (outline[(int)middle.X, (int)middle.Y] - 0.5f) * Stretch;
        var squeeze = new Vector2(MathF.Max(length, 1), 1 / MathF.Min(length, 1));
        foreach (var (x, y) in Around(middle, Farthest))
        {
            var away = new Vector2(x, y) - middle;
            float toShore = MathF.Min((away * squeeze).Length() - radius + outline[x, y] * Ripple, away.Length() - Core);
            _room[x, y] = MathF.Min(_room[x, y], MathF.Max(toShore, 0));
            isFree[x, y] &= toShore > 0;
        }
    }
}
