/*
 * Races the game's path search against a plain heap-based A* on three maps, and passes only if on
 * each map it takes no longer and finds ways of equal length. Run builds the maps; Compare draws
 * random trips, times both searches on them and then checks the lengths trip by trip.
 * TextbookSearch sets the standard, so its step costs and rules for blocked cells decide what
 * counts as agreement. It uses one side length for both axes, so the maps must be square.
 */
using ORV.Client;
using ORV.Game.Pathfinding;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;

namespace Bench;

/// <summary>The way search must be at least as fast as a textbook one with a heap, and find ways that are as short.</summary>
internal sealed class WaySearchBenchmark : IBenchmark
{
    private const int Searches = 200;

    public string Name => "ways";

    public bool Run()
    {
        using var world = new World(GameWorld.Settings);
        var setting = StageSetting.LoadAll(world.Resources).Single(candidate => candidate.Name == "region_5_jungle");
        var tiles = StagePlan.Generate(new RandomStream(1).State, setting).Tiles;
        int side = Math.Max(tiles.XTiles, tiles.YTiles) * CollisionTile.TileWidth;

        // The single & lets all three comparisons run and print even after one has failed.
        return Compare("a generated stage", CollisionTileMapTools.GenerateCollisionMask(tiles, side, 1, 0, 0))
            & Compare("open ground with rocks", Scatter(side, 0.2f))
            & Compare("a thicket in which many taps lead nowhere", Scatter(side, 0.58f));
    }

    private static bool[,] Scatter(int side, float share)
    {
        var random = new RandomStream(1);
        bool[,] blocked = new bool[side, side];
        foreach (ref bool cell in blocked.Cells())
            cell = random.NextValue() < share;
        return blocked;
    }

    private static bool Compare(string name, bool[,] blocked)
    {
        var random = new RandomStream(2);
        var free = blocked.Positions().Where(cell => !blocked[cell.X, cell.Y]).ToList();
        // ToList fixes the trips, as a lazy query would draw new ones for each search. Those that
        // end where they begin are dropped, so fewer than 200 may remain.
        var trips =
            Enumerable.Range(0, Searches).Select(_ => (From: Pick(), To: Pick())).Where(trip => trip.From != trip.To).ToList();
        var ours = new AStar();
        ours.SetCollisionMap(blocked);
        var textbook = new TextbookSearch(blocked);
        List<int> path = [];

        Console.WriteLine($"{name}, {trips.Count} searches");
        var costs = Race.Run(("ours", () => Lengths(Ours)), ("textbook", () => Lengths(Textbook)));
        double share = costs[0].Microseconds / costs[1].Microseconds;
        // A trip without a way gives -1 in both, so the searches must also agree on which goals
        // are out of reach.
        bool agree = Lengths(Ours).Zip(Lengths(Textbook)).All(pair => MathF.Abs(pair.First - pair.Second) < 0.01f);
        Console.WriteLine($"  {share:F2} times the textbook's time; the ways are {(agree ? "" : "NOT ")}equally long");
        return agree && share <= 1;

        (int X, int Y) Pick() => free[random.Range(0, free.Count)];

        float[] Lengths(Func<(int, int), (int, int), float> search) => [.. trips.Select(trip => search(trip.From, trip.To))];

        float Ours((int X, int Y) from, (int X, int Y) to) =>
            ours.FindPath(from.X, from.Y, to.X, to.Y, path) ? ours.GetNodeByIndex(path[^1]).WalkDistance : -1;

        float Textbook((int X, int Y) from, (int X, int Y) to) => textbook.FindPath(from, to, path);
    }

    /// <summary>The framework's heap, and arrays that are kept between searches and cleared for each.</summary>
    private sealed class TextbookSearch(bool[,] blocked)
    {
        private static readonly (int X, int Y, float Cost)[] Steps =
        [
            (-1, -1, MathF.Sqrt(2)), (0, -1, 1), (1, -1, MathF.Sqrt(2)), (-1, 0, 1),
            (1, 0, 1), (-1, 1, MathF.Sqrt(2)), (0, 1, 1), (1, 1, MathF.Sqrt(2)),
        ];

        private readonly int _side = blocked.GetLength(0);
        private readonly float[] _walked = new float[blocked.Length];
        private readonly int[] _cameFrom = new int[blocked.Length];
        private readonly bool[] _closed = new bool[blocked.Length];
        private readonly PriorityQueue<int, float> _open = new();

        /// <summary>The way's length, or -1.</summary>
        public float FindPath((int X, int Y) from, (int X, int Y) to, List<int> path)
        {
            // _cameFrom needs no clearing: the way back only passes cells reached in this search,
            // whose entries were written anew.
            Array.Fill(_walked, float.MaxValue);
            Array.Clear(_closed);
            _open.Clear();
            path.Clear();
            var (start, end) = (from.X + from.Y * _side, to.X + to.Y * _side);
            (_walked[start], _cameFrom[start]) = (0, -1);
            _open.Enqueue(start, 0);
            while (_open.TryDequeue(out int cell, out _))
            {
                if (cell == end)
                {
                    // The start's -1 ends the walk back. It uses up cell, hence _walked[end]
                    // below.
                    for (; cell >= 0; cell = _cameFrom[cell])
                        path.Add(cell);
                    path.Reverse();
                    return _walked[end];
                }

                // A cell is queued again when a shorter way to it turns up. Its best copy comes
                // out first, and later ones are skipped here.
                if (!_closed[cell])
                    Expand(cell, to);
            }
            return -1;
        }

        private void Expand(int cell, (int X, int Y) to)
        {
            _closed[cell] = true;
            // Undoes x + y * _side: with a side of 100, cell 203 is row 2, column 3.
            var (row, column) = Math.DivRem(cell, _side);
            foreach (var step in Steps)
            {
                var (x, y) = (column + step.X, row + step.Y);
                int next = x + y * _side;
                // Cast to uint, -1 becomes 4294967295, so one comparison covers both edges; it
                // must precede the array lookups. Only the target cell is tested, so a diagonal
                // step may pass between two blocked cells.
                if ((uint)x >= _side || (uint)y >= _side || blocked[x, y] || _closed[next]
                    || _walked[cell] + step.Cost >= _walked[next])
                {
                    continue;
                }

                (_walked[next], _cameFrom[next]) = (_walked[cell] + step.Cost, cell);
                // The straight line is never longer than the way left, so the goal's length is
                // final when it first leaves the queue.
                _open.Enqueue(next, _walked[next] + MathF.Sqrt((x - to.X) * (x - to.X) + (y - to.Y) * (y - to.Y)));
            }
        }
    }
}
