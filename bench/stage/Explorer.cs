using ORV.StageGenerator;

namespace Bench;

/// <summary>
/// Sees all of a stage, always by going to the nearest ground not seen yet, and notes how long nothing new came up.
/// </summary>
/// <remarks>
/// A pixel is a metre. The way back over known ground does not count, and corners that it parts are no stretch: the last ones
/// lie all over the stage.
/// </remarks>
internal sealed class Explorer(bool[,] blocked)
{
    /// <summary>Metres around her that are safely in the picture.</summary>
    private const int Sight = 5;

    /// <summary>Square metres that come into sight with a step and make it one into the unknown; less are slivers.</summary>
    private const int LeastNew = 3;

    private readonly bool[,] _seen = new bool[blocked.GetLength(0), blocked.GetLength(1)];
    private readonly int[,] _cameFrom = new int[blocked.GetLength(0), blocked.GetLength(1)];
    private readonly Queue<(int X, int Y)> _waiting = [];

    /// <summary>Metres walked from each thing that came into sight to the next one, and from the last one to the end.</summary>
    public List<float> Explore((int X, int Y) start, List<(int X, int Y)> things)
    {
        List<float> gaps = [];
        var (place, metres, back) = (start, 0f, 0f);
        things = [.. things];
        Look(start);
        things.RemoveAll(IsInSight);
        while (FindWayToUnseen(place) is { Count: > 0 } way)
        {
            foreach (var next in way)
            {
                float step = MathF.Sqrt(Math.Abs(next.X - place.X) + Math.Abs(next.Y - place.Y));
                place = next;
                bool isNew = Look(place);
                if (isNew && back > 2 * Sight)
                    EndStretch();
                (metres, back) = isNew ? (metres + step, 0) : (metres, back + step);
                if (things.RemoveAll(IsInSight) == 0)
                    continue;
                EndStretch();
            }
        }
        gaps.Add(metres);
        return gaps;

        void EndStretch()
        {
            gaps.Add(metres);
            metres = 0;
        }

        bool IsInSight((int X, int Y) thing) =>
            (thing.X - place.X) * (thing.X - place.X) + (thing.Y - place.Y) * (thing.Y - place.Y) <= Sight * Sight;
    }

    /// <summary>Tells whether there was new ground worth the name.</summary>
    private bool Look((int X, int Y) place)
    {
        int found = 0;
        foreach (var (x, y) in ArrayMaskTool.Positions(2 * Sight + 1, 2 * Sight + 1))
        {
            var (dx, dy) = (x - Sight, y - Sight);
            if (dx * dx + dy * dy > Sight * Sight || !IsWay(place.X + dx, place.Y + dy) || _seen[place.X + dx, place.Y + dy])
                continue;
            _seen[place.X + dx, place.Y + dy] = true;
            found++;
        }
        return found >= LeastNew;
    }

    private bool IsWay(int x, int y) => blocked.Contains(x, y) && !blocked[x, y];

    private List<(int X, int Y)> FindWayToUnseen((int X, int Y) from)
    {
        int length = blocked.GetLength(1);
        Array.Clear(_cameFrom);
        _waiting.Clear();
        _waiting.Enqueue(from);
        _cameFrom[from.X, from.Y] = -1;
        while (_waiting.TryDequeue(out var cell))
        {
            if (!_seen[cell.X, cell.Y])
                return WayTo(cell);
            foreach (var (x, y) in ArrayMaskTool.Positions(3, 3))
            {
                var next = (X: cell.X + x - 1, Y: cell.Y + y - 1);
                if (!IsWay(next.X, next.Y) || _cameFrom[next.X, next.Y] != 0)
                    continue;
                _cameFrom[next.X, next.Y] = cell.X * length + cell.Y + 1;
                _waiting.Enqueue(next);
            }
        }
        return [];

        List<(int X, int Y)> WayTo((int X, int Y) cell)
        {
            List<(int X, int Y)> way = [];
            while (_cameFrom[cell.X, cell.Y] > 0)
            {
                way.Add(cell);
                cell = Math.DivRem(_cameFrom[cell.X, cell.Y] - 1, length);
            }
            way.Reverse();
            return way;
        }
    }
}
