using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>
/// Bends the ways of a map that has been laid, and opens them here and there towards the land around, so that neither the grid
/// of the tiles nor their pictures can be made out.
/// </summary>
/// <remarks>Each tile keeps its doors and its worth; its ground and its markers are replaced by what now lies there.</remarks>
internal sealed class WayShaper
{
    private const float BendFrequency = 1 / 42f;
    private const float WidthFrequency = 1 / 19f;
    private const float RippleFrequency = 1 / 5.3f;

    /// <summary>Pixels by which an edge wavers, so that none runs straight.</summary>
    private const float Ripple = 3;

    /// <summary>Bending squeezes some ways. This much wider, they stay wide enough to walk.</summary>
    private const float Slack = 0.4f;

    /// <summary>Pixels between two markers.</summary>
    private const float MarkerDistance = 2.1f;

    /// <summary>Of bending and widening. What does not come out well is tried again with less.</summary>
    private static readonly float[] Strengths = [1, 0.9f, 0.8f, 0.65f, 0.5f, 0.3f];

    private readonly CollisionTileMap _map;
    private readonly float _bend;
    private readonly float _widening;
    private readonly NoiseGrid _eastward = NoiseGrid.Draw(BendFrequency, 2);
    private readonly NoiseGrid _northward = NoiseGrid.Draw(BendFrequency, 2);
    private readonly NoiseGrid _width = NoiseGrid.Draw(WidthFrequency, 1);
    private readonly NoiseGrid _ripple = NoiseGrid.Draw(RippleFrequency, 1);

    /// <summary>Pixels from each blocked pixel to the nearest free one.</summary>
    private readonly float[,] _depth;

    /// <summary>The radius of the widest blocked disc that covers a pixel.</summary>
    private readonly float[,] _thickness;

    private WayShaper(CollisionTileMap map, float bend, float widening)
    {
        (_map, _bend, _widening) = (map, bend, widening);
        bool[,] isFree = ArrayMaskTool.CreateMask(map.XTiles * TileWidth, map.YTiles * TileWidth, false);
        foreach (var (x, y) in isFree.Positions())
            isFree[x, y] = !map.IsCollision(x, y);
        _depth = ArrayMaskTool.MeasureDistances(isFree, to: true);
        _thickness = MeasureThickness(_depth, most: widening * 2 + 2);
    }

    /// <summary>Draws eight times.</summary>
    public static void Shape(CollisionTileMap map, float bend, float widening)
    {
        var shaper = new WayShaper(map, bend, widening);
        foreach (float strength in Strengths)
        {
            if (shaper.TryShape(strength))
                return;
        }
    }

    /// <summary>Walls less than three pixels thick would sink into the ground and block unseen.</summary>
    internal static void OpenThinWalls(bool[,] isFree)
    {
        var (width, length) = (isFree.GetLength(0), isFree.GetLength(1));
        bool[,] isThin = ArrayMaskTool.CreateMask(width, length, true);
        bool[,] solid = FindMiddles(isFree, wanted: false);
        foreach (var (x, y) in solid.Positions())
        {
            if (!solid[x, y])
                continue;

            var (south, north) = (Math.Max(0, y - 2), Math.Min(length, y + 3));
            for (int column = Math.Max(0, x - 2); column < Math.Min(width, x + 3); column++)
                isThin.Cells().Slice(column * length + south, north - south).Clear();
        }
        foreach (var (x, y) in isFree.Positions())
            isFree[x, y] |= isThin[x, y];
    }

    private static float[,] MeasureThickness(float[,] depth, float most)
    {
        float[,] thickness = ArrayMaskTool.Copy(depth);
        foreach (var (x, y) in depth.Positions())
        {
            float radius = MathF.Min(depth[x, y], most);
            int reach = (int)radius;
            for (int dx = -reach; dx <= reach; dx++)
            {
                for (int dy = -reach; dy <= reach; dy++)
                {
                    if (dx * dx + dy * dy < radius * radius && thickness.Contains(x + dx, y + dy))
                        thickness[x + dx, y + dy] = MathF.Max(thickness[x + dx, y + dy], radius);
                }
            }
        }
        return thickness;
    }

    private static float Sample(float[,] grid, Vector2 place)
    {
        place = Vector2.Clamp(place, Vector2.Zero, new Vector2(grid.GetLength(0) - 1.01f, grid.GetLength(1) - 1.01f));
        var (x, y) = ((int)place.X, (int)place.Y);
        float south = grid[x, y] + (grid[x + 1, y] - grid[x, y]) * (place.X - x);
        float north = grid[x, y + 1] + (grid[x + 1, y + 1] - grid[x, y + 1]) * (place.X - x);
        return south + (north - south) * (place.Y - y);
    }

    /// <summary>
    /// Changes the map only if no wall runs straight for long, every tile keeps its markers, and a way three pixels wide leads
    /// to each.
    /// </summary>
    private bool TryShape(float strength)
    {
        bool[,] isFree = CutWays(strength);
        if (HasStraightWall(isFree, alongX: true) || HasStraightWall(isFree, alongX: false))
            return false;
        bool[,] roomy = FindMiddles(isFree, wanted: true);
        bool[,] spacious = FindMiddles(roomy, wanted: true);
        List<(int X, int Y, OrderedDictionary<TileLayerType, List<int>> Markers)> moved = [];
        HashSet<(int X, int Y)> places = [];
        foreach (var (x, y) in ArrayMaskTool.Positions(_map.XTiles, _map.YTiles))
        {
            if (MoveMarkers(x, y, spacious, roomy, strength, places) is not { } markers)
                return false;
            moved.Add((x, y, markers));
        }

        if (places.Count == 0)
            return false;
        bool[,] reached = Flood(roomy, places.First());
        if (!places.All(place => reached[place.X, place.Y]))
            return false;

        // Nooks that nobody can enter are closed.
        bool[,] entered = Flood(isFree, places.First());
        foreach (var (x, y, markers) in moved)
        {
            bool[,] blocked = CutGround(entered, x, y);
            if (blocked.Cells().Contains(false))
                _map.SetTile(x, y, _map.GetTile(x, y).With(blocked, markers));
        }
        return true;
    }

    private bool[,] CutWays(float strength)
    {
        bool[,] isFree = ArrayMaskTool.CreateMask(_depth.GetLength(0), _depth.GetLength(1), false);
        isFree.ForEachCell((x, y) => isFree[x, y] = IsFree(x, y, strength));
        OpenThinWalls(isFree);
        new Isles(isFree, _ripple).Leave();

        // Of the tips that are left, those one pixel thick.
        foreach (var (x, y) in ArrayMaskTool.Positions(isFree.GetLength(0) - 2, isFree.GetLength(1) - 2))
            isFree[x + 1, y + 1] |= isFree[x, y + 1] && isFree[x + 2, y + 1] || isFree[x + 1, y] && isFree[x + 1, y + 2];
        return isFree;
    }

    /// <summary>No wall gets thinner than half of what it was.</summary>
    private bool IsFree(int x, int y, float strength)
    {
        // A shore that ran into the edge of the map would follow it.
        int toEdge = Math.Min(Math.Min(x, y), Math.Min(_depth.GetLength(0) - x, _depth.GetLength(1) - y));
        if (toEdge < 10 * _width[x, y])
            return false;

        var source = new Vector2(x, y) + BendAt(x, y, strength);
        float thickness = Sample(_thickness, source);
        float opened = _widening * strength * Maths.Clamp01((_width[x, y] - 0.47f) * 3.4f);
        float least = MathF.Min(Slack, thickness * 0.15f);
        float ripple = (_ripple[x, y] - 0.5f) * MathF.Min(Ripple, thickness * 0.5f);
        return Sample(_depth, source) < 0.5f + MathF.Max(MathF.Min(opened, thickness * 0.5f - 1), least) + ripple;
    }

    private Vector2 BendAt(int x, int y, float strength) =>
        new Vector2(_eastward[x, y] - 1, _northward[x, y] - 1) * (_bend * strength);

    private static bool HasStraightWall(bool[,] isFree, bool alongX)
    {
        int length = isFree.GetLength(alongX ? 0 : 1), lines = isFree.GetLength(alongX ? 1 : 0);
        for (int line = 1; line < lines; line++)
        {
            for (int at = 0, up = 0, down = 0; at < length; at++)
            {
                var (before, here) = alongX ? (isFree[at, line - 1], isFree[at, line]) : (isFree[line - 1, at], isFree[line, at]);
                up = before && !here ? up + 1 : 0;
                down = here && !before ? down + 1 : 0;
                if (Math.Max(up, down) > TileWidth)
                    return true;
            }
        }
        return false;
    }

    /// <summary>The pixels that are alike with all around them.</summary>
    private static bool[,] FindMiddles(bool[,] isFree, bool wanted)
    {
        int length = isFree.GetLength(1);
        bool[,] middles = new bool[isFree.GetLength(0), length];
        foreach (var (x, y) in ArrayMaskTool.Positions(middles.GetLength(0) - 2, length - 2))
            middles[x + 1, y + 1] = IsAlike(x, y) && IsAlike(x + 1, y) && IsAlike(x + 2, y);
        return middles;

        bool IsAlike(int x, int y) => !isFree.Cells().Slice(x * length + y, 3).Contains(!wanted);
    }

    private static bool[,] Flood(bool[,] ground, (int X, int Y) start)
    {
        bool[,] reached = ArrayMaskTool.CreateMask(ground.GetLength(0), ground.GetLength(1), false);
        var pending = new Stack<(int X, int Y)>([start]);
        while (pending.TryPop(out var cell))
        {
            if (!ground.Contains(cell.X, cell.Y) || !ground[cell.X, cell.Y] || reached[cell.X, cell.Y])
                continue;
            reached[cell.X, cell.Y] = true;
            for (var side = Side.North; side <= Side.West; side++)
                pending.Push(side.Of(cell));
        }
        return reached;
    }

    private static bool[,] CutGround(bool[,] isFree, int tileX, int tileY)
    {
        bool[,] blocked = new bool[TileWidth, TileWidth];
        foreach (var (x, y) in blocked.Positions())
            blocked[x, y] = !isFree[tileX * TileWidth + x, tileY * TileWidth + y];
        return blocked;
    }

    /// <summary>None if a kind of marker would go, or all but one of those that everything may stand on.</summary>
    private OrderedDictionary<TileLayerType, List<int>>? MoveMarkers(
        int tileX, int tileY, bool[,] spacious, bool[,] roomy, float strength, HashSet<(int X, int Y)> places)
    {
        var (left, bottom) = (tileX * TileWidth, tileY * TileWidth);
        OrderedDictionary<TileLayerType, List<int>> moved = [];
        foreach (var (layer, pixels) in _map.GetTile(tileX, tileY).GetColoredPixelsList() ?? [])
        {
            moved[layer] = [];
            foreach (int pixel in pixels)
            {
                var (x, y) = (left + pixel % TileWidth, bottom + pixel / TileWidth);
                var wanted = new Vector2(x, y) - BendAt(x, y, strength);
                var found = FindRoom(spacious, left, bottom, wanted, places) ?? FindRoom(roomy, left, bottom, wanted, places);
                if (found is not { } spot)
                    continue;
                places.Add(spot);
                moved[layer].Add((spot.Y - bottom) * TileWidth + spot.X - left);
            }
            if (moved[layer].Count < Math.Min(pixels.Count, layer == TileLayerType.PoiValuable ? 2 : 1))
                return null;
        }
        return moved;
    }

    /// <summary>The nearest suitable pixel inside a tile that has no marker near it.</summary>
    private static (int X, int Y)? FindRoom(
        bool[,] suits, int left, int bottom, Vector2 wanted, HashSet<(int X, int Y)> places)
    {
        (int X, int Y)? best = null;
        float nearest = float.MaxValue;
        foreach (var (dx, dy) in ArrayMaskTool.Positions(TileWidth - 2, TileWidth - 2))
        {
            var (x, y) = (left + 1 + dx, bottom + 1 + dy);
            float away = Vector2.DistanceSquared(wanted, new Vector2(x, y));
            if (suits[x, y] && away < nearest && !places.Any(other => IsNear(x - other.X, y - other.Y)))
                (best, nearest) = ((x, y), away);
        }
        return best;

        static bool IsNear(int x, int y) => x * x + y * y < MarkerDistance * MarkerDistance;
    }
}
