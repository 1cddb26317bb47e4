using ORV.StageGenerator.Modules.CollisionTiles;
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;
using Pixel = (int X, int Y);

namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// The clearing of a stage's wonder: on the way to the exit, and so near to the start that the first picture shows it.
/// Draws nothing.
/// </summary>
/// <param name="Middle">Of the wonder, in pixels of the tiles.</param>
/// <param name="Start">Where the player begins.</param>
public sealed record WonderSite(Wonder Wonder, Pixel Middle, Pixel Start)
{
    /// <summary>Metres of open ground around the wonder, and around the way to it.</summary>
    private const float Margin = 1.6f;
    private const float ApproachRadius = 3.2f;

    /// <summary>Metres by which the edge of its clearing strays.</summary>
    private const float Ripple = 2.4f;

    /// <summary>Metres along the edge of the ground looked at that are left as they are.</summary>
    private const int Edge = 3;

    /// <summary>Metres from the edge of the map within which no shore may lie.</summary>
    private const int Border = 8;

    /// <summary>Metres from the start to the wonder's edge, and to either side of the picture's middle.</summary>
    private static readonly float[] Approaches = [0.8f, 1.4f];
    private static readonly float[] Sides = [0, -2, 2];

    /// <summary>What a metre of detour is worth in square metres of ground that has to be opened.</summary>
    private const float CostOfDetour = 6;

    /// <summary>Finds the best place and opens the ground there. None if the start tile lies too close to the edge.</summary>
    public static WonderSite? Clear(CollisionTileMap map, Wonder wonder)
    {
        var (left, bottom) = (map.StartTileIndex % map.XTiles * TileWidth, map.StartTileIndex / map.XTiles * TileWidth);
        int[,] toExit = MeasureWays(map);
        var sites =
            from layer in map.GetTile(left / TileWidth, bottom / TileWidth).GetColoredPixelsList() ?? []
            from marker in layer.Value
            let start = (X: left + marker % TileWidth, Y: bottom + marker / TileWidth)
            from approach in Approaches
            from side in Sides
            let middle = Ahead(start, wonder.Radius + approach, side)
            where IsInside(map, middle, wonder.Radius)
            select new WonderSite(wonder, middle, start);
        if (sites.MinBy(site => site.CostOf(map, toExit)) is not { } best)
            return null;
        best.Open(map);
        return best;
    }

    public bool Covers(Pixel pixel, float margin = 0) => Distance(pixel, Middle) < Wonder.Radius + margin;

    /// <summary>In metres of the terrain, in whose middle the tiles lie.</summary>
    public (Vector2 Middle, float Radius) FindGround(HeightMap.HeightMap map, CollisionTileMap tiles) => (
        new Vector2(Middle.X, Middle.Y) + (map.Size.XZ - new Vector2(tiles.XTiles, tiles.YTiles) * TileWidth) / 2, Wonder.Radius);

    /// <summary>The free place nearest to its middle: through a gate the path leads, and past all else.</summary>
    public Pixel FindWayThrough(bool[,] blocked) => Around(Wonder.Radius + Margin)
        .Where(pixel => !blocked[pixel.X, pixel.Y]).MinBy(pixel => 2 * Distance(pixel, Middle) + Distance(pixel, Start));

    /// <summary>Takes what stands there out of the ways, once the ground under it has been shaped.</summary>
    public void Close(CollisionTileMap map) =>
        Change(map, (pixel, isBlocked) => isBlocked || Wonder.IsSolid(pixel.X - Middle.X, pixel.Y - Middle.Y));

    /// <summary>As the stage's camera sees it, which looks north-east.</summary>
    private static Pixel Ahead(Pixel start, float away, float right) => (
        start.X + Maths.RoundToInt((away + right) * MathF.Sqrt(0.5f)),
        start.Y + Maths.RoundToInt((away - right) * MathF.Sqrt(0.5f)));

    private static bool IsInside(CollisionTileMap map, Pixel middle, float radius)
    {
        float margin = radius + Border;
        return middle.X > margin && middle.Y > margin
            && middle.X < map.XTiles * TileWidth - margin && middle.Y < map.YTiles * TileWidth - margin;
    }

    private static float Distance(Pixel a, Pixel b) => Vector2.Distance(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));

    /// <summary>How many steps it is from each pixel to the exit's tile.</summary>
    private static int[,] MeasureWays(CollisionTileMap map)
    {
        int[,] steps = ArrayMaskTool.CreateMask(map.XTiles * TileWidth, map.YTiles * TileWidth, int.MaxValue);
        var (left, bottom) = (map.EndTileIndex % map.XTiles * TileWidth, map.EndTileIndex / map.XTiles * TileWidth);
        var pending = new Queue<Pixel>();
        foreach (var (x, y) in ArrayMaskTool.Positions(TileWidth, TileWidth))
            Reach((left + x, bottom + y), 0);
        while (pending.TryDequeue(out var pixel))
        {
            for (var side = Side.North; side <= Side.West; side++)
                Reach(side.Of(pixel), steps[pixel.X, pixel.Y] + 1);
        }
        return steps;

        void Reach(Pixel pixel, int count)
        {
            if (map.IsCollision(pixel.X, pixel.Y) || steps[pixel.X, pixel.Y] <= count)
                return;
            steps[pixel.X, pixel.Y] = count;
            pending.Enqueue(pixel);
        }
    }

    private float CostOf(CollisionTileMap map, int[,] toExit)
    {
        var (blocked, nearest) = (0, int.MaxValue);
        foreach (var (x, y) in Around(Wonder.Radius))
        {
            blocked += map.IsCollision(x, y) ? 1 : 0;
            nearest = Math.Min(nearest, toExit[x, y]);
        }
        return blocked + CostOfDetour * MathF.Min(nearest, toExit.Length);
    }

    private IEnumerable<Pixel> Around(float radius) =>
        ArrayMaskTool.Around(Middle, (int)radius).Where(pixel => Distance(pixel, Middle) < radius);

    private void Open(CollisionTileMap map)
    {
        int reach = (int)(2 * Wonder.Radius + Margin + Ripple) + 2 * Edge;
        bool[,] isFree = new bool[2 * reach + 1, 2 * reach + 1];
        foreach (var (x, y) in isFree.Positions())
            isFree[x, y] = ToMap((x, y)) is var pixel && (!map.IsCollision(pixel.X, pixel.Y) || IsOpened(pixel));
        WayShaper.OpenThinWalls(isFree);
        Change(map, (pixel, isBlocked) =>
            ToWindow(pixel) is var (x, y) && IsWithin(x) && IsWithin(y) ? !isFree[x, y] : isBlocked);

        Pixel ToMap(Pixel cell) => (Middle.X - reach + cell.X, Middle.Y - reach + cell.Y);

        Pixel ToWindow(Pixel pixel) => (pixel.X - Middle.X + reach, pixel.Y - Middle.Y + reach);

        // What is thin at its edge may be thick beyond.
        bool IsWithin(int place) => place >= Edge && place <= 2 * reach - Edge;
    }

    private bool IsOpened(Pixel pixel)
    {
        float ripple = Noise.Perlin(pixel.X / 5.3f, pixel.Y / 5.3f) * Ripple;
        return Covers(pixel, Margin + ripple) || DistanceToApproach(pixel) < ApproachRadius + ripple / 2;
    }

    private float DistanceToApproach(Pixel pixel)
    {
        var (start, way) = (new Vector2(Start.X, Start.Y), new Vector2(Middle.X - Start.X, Middle.Y - Start.Y));
        var place = new Vector2(pixel.X, pixel.Y) - start;
        return Vector2.Distance(place, way * Maths.Clamp01(Vector2.Dot(place, way) / way.LengthSquared()));
    }

    /// <summary>The markers under the wonder go, so that nothing else is put there.</summary>
    private void Change(CollisionTileMap map, Func<Pixel, bool, bool> isBlocked)
    {
        foreach (var (column, row) in ArrayMaskTool.Positions(map.XTiles, map.YTiles))
        {
            var (left, bottom) = (column * TileWidth, row * TileWidth);
            if (Distance((left + TileWidth / 2, bottom + TileWidth / 2), Middle) > Wonder.Radius + 2 * TileWidth)
                continue;

            var tile = map.GetTile(column, row);
            bool[,] ground = ArrayMaskTool.Copy(tile.GetOrCreateCollisionSet());
            foreach (var (x, y) in ground.Positions())
                ground[x, y] = isBlocked((left + x, bottom + y), ground[x, y]);
            if (!ground.Cells().Contains(false))
                continue;
            OrderedDictionary<GameDesign.GameDesignModule.TileLayerType, List<int>> markers = [];
            foreach (var (layer, pixels) in tile.GetColoredPixelsList() ?? [])
                markers[layer] = pixels.FindAll(pixel => !Covers((left + pixel % TileWidth, bottom + pixel / TileWidth), 1));
            map.SetTile(column, row, tile.With(ground, markers));
        }
    }
}
