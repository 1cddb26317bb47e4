using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>Knows for each tile how many tiles the player has walked when entering it from each side.</summary>
internal sealed class WalkAnalysis
{
    private static readonly (Side Leaving, int X, int Y)[] Steps =
        [(Side.North, 0, 1), (Side.East, 1, 0), (Side.South, 0, -1), (Side.West, -1, 0)];

    /// <summary>By tile, then entered from the south, west, north and east.</summary>
    private readonly int[,,] _walkConnections;

    public WalkAnalysis(CollisionTileMap tiles, (int X, int Y) start)
    {
        _walkConnections = new int[tiles.XTiles, tiles.YTiles, Steps.Length];
        bool[,] visited = new bool[tiles.XTiles, tiles.YTiles];
        var waiting = new Queue<(int X, int Y, int Level)>([(start.X, start.Y, 0)]);
        while (waiting.TryDequeue(out var tile))
        {
            if (visited[tile.X, tile.Y])
                continue;
            visited[tile.X, tile.Y] = true;
            foreach (var (entry, step) in Steps.Index())
            {
                var (x, y) = (tile.X + step.X, tile.Y + step.Y);
                if (!tiles.GetTile(tile.X, tile.Y).IsOpen(step.Leaving) || !tiles.IsTileInBounds(x, y))
                    continue;
                waiting.Enqueue((x, y, tile.Level + 1));
                _walkConnections[x, y, entry] = tile.Level;
            }
        }
    }

    /// <summary>The turn that shows a thing's south side to whoever comes first from the west, north or east.</summary>
    public float GetSmallestEntryPathRotation((int X, int Y) tile)
    {
        var (rotation, best) = (0, int.MaxValue);
        for (int entry = 1; entry < Steps.Length; entry++)
        {
            if (_walkConnections[tile.X, tile.Y, entry] is > 0 and var level && level < best)
                (rotation, best) = (90 * entry, level);
        }
        return rotation;
    }
}
