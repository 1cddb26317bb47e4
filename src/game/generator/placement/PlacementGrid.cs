using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.CollisionTiles;
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignPlaceable;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>A place in the world, and the tile that it counts for.</summary>
internal readonly record struct Spot((int X, int Y) Tile, Vector3 Position);

/// <summary>The pixels of a stage's tiles as they lie in the world: finds free markers, and knows which are taken.</summary>
/// <param name="offset">From the terrain's corner to that of the tiles, in vertices.</param>
internal sealed class PlacementGrid(CollisionTileMap tiles, ICustomTerrain terrain, int verticesPerPixel, Vector2 offset)
{
    private const float SteepestHazardGround = 13;

    /// <summary>Pixels to the nearest wall that a thing off the markers must have.</summary>
    private const float LeastRoom = 2;

    private readonly bool[,] _taken = new bool[tiles.XTiles * TileWidth, tiles.YTiles * TileWidth];

    public CollisionTileMap Tiles => tiles;

    /// <summary>By pixel.</summary>
    public bool[,] Blocked => field ??= CreateMask();

    /// <summary>By pixel, how many pixels away the nearest blocked one is.</summary>
    public float[,] Room => field ??= ArrayMaskTool.MeasureDistances(Blocked, to: true);

    public (int X, int Y) TileOf(int index) => (index % tiles.XTiles, index / tiles.XTiles);

    /// <summary>
    /// The most valuable tile, or the most valuable one with its clearing if any has that. Draws once for each tile but one, and
    /// once for each marker that it looks at.
    /// </summary>
    public Spot? FindPoiSpawnPosition(GameDesignPlaceable placeable)
    {
        int[] indices = [.. Enumerable.Range(0, tiles.XTiles * tiles.YTiles)];
        int[] scores = Array.ConvertAll(indices, EvaluateTile);
        Shuffle(indices, scores);
        var spots = indices.Zip(scores).OrderBy(tile => tile.Second).Reverse()
            .Select(tile => FindSpawnPositionOnTile(TileOf(tile.First), placeable)).OfType<Spot>();
        Spot? first = null;
        foreach (var spot in spots)
        {
            var (x, y) = WorldToCollisionPixel(spot.Position);
            if (placeable.Clearing == 0 || Room[x, y] >= placeable.Clearing)
                return spot;
            first ??= spot;
        }
        return first;
    }

    /// <summary>Draws once if it finds one.</summary>
    public Spot? FindSpawnPositionOnTile((int X, int Y) tile, GameDesignPlaceable placeable)
    {
        var pixels = FindMatchingMaterialPixels(tile, placeable, placeable.TerrainType);
        if (pixels.Count == 0)
            pixels = FindMatchingMaterialPixels(tile, placeable, placeable.FallbackTerrainType);
        if (placeable.Vista > 0)
        {
            pixels.AddRange(PixelsOf(tile).Where(pixel =>
                Room[pixel.X, pixel.Y] >= LeastRoom && Suits(pixel, placeable.WaterType)));
            KeepBest(pixels, pixel => MeasureVista(pixel, placeable.Vista));
        }
        if (placeable.Clearing > 0)
            KeepBest(pixels, pixel => MathF.Min(placeable.Clearing, Room[pixel.X, pixel.Y]));
        return pixels.Count == 0 ? null : new Spot(tile, MiddleOf(pixels[RandomStream.Shared.Range(0, pixels.Count)]));
    }

    /// <summary>The pixel nearest to the middle that is free and, if any is, dry and clear of walls all around.</summary>
    public Spot GetTileCenter((int X, int Y) tile)
    {
        var (x, y) = GetNonCollisionPixelFromCenter(tile, reach: 2) ?? GetNonCollisionPixelFromCenter(tile, reach: 1)
            ?? GetNonCollisionPixelFromCenter(tile, reach: 0)
            ?? (tile.X * TileWidth + TileWidth / 2, tile.Y * TileWidth + TileWidth / 2);
        return new Spot(tile, ToWorld(new Vector2(x, y)));
    }

    public Vector3 MiddleOf((int X, int Y) pixel) => ToWorld(new Vector2(pixel.X + 0.5f, pixel.Y + 0.5f));

    public Vector2 PlaceOf((int X, int Y) pixel) => ToGround(new Vector2(pixel.X + 0.5f, pixel.Y + 0.5f));

    /// <summary>The one whose middle is nearest.</summary>
    public (int X, int Y) PixelAt(Vector2 place) => WorldToCollisionPixel(new Vector3(place.X + 0.5f, 0, place.Y + 0.5f));

    /// <summary>The middle of its cell of the walking grid, which lies half a metre beside the tiles.</summary>
    public Vector3 CellOf((int X, int Y) pixel) => ToWorld(new Vector2(pixel.X, pixel.Y));

    /// <summary>The pixels whose cells of the walking grid a thing blocks.</summary>
    public IEnumerable<(int X, int Y)> PixelsUnder(PathfindingCollider thing) =>
        thing.CellsUnder(ToGround(new Vector2(-0.5f)), verticesPerPixel * terrain.ScaleXz);

    public Vector3 OnGround(Vector2 place) =>
        new(place.X, terrain.GetWorldYForWorldCoordinates(place.X, place.Y), place.Y);

    public float HeightAt(Vector3 place) => terrain.GetWorldYForWorldCoordinates(place.X, place.Z);

    public (int X, int Y) WorldToCollisionPixel(Vector3 position)
    {
        var pixel = (position.XZ / terrain.ScaleXz - offset) / verticesPerPixel - new Vector2(0.5f);
        return ((int)pixel.X, (int)pixel.Y);
    }

    /// <summary>Whether nothing has been placed there or right beside it.</summary>
    public bool IsFree(Vector3 position) => ArrayMaskTool.Around(WorldToCollisionPixel(position), 1)
        .All(pixel => !_taken.Contains(pixel.X, pixel.Y) || !_taken[pixel.X, pixel.Y]);

    /// <summary>Whether nothing has taken it, and it is as wet or dry as it should be.</summary>
    public bool Suits((int X, int Y) pixel, WaterPositioning water) =>
        _taken.Contains(pixel.X, pixel.Y) && !_taken[pixel.X, pixel.Y]
        && (water == WaterPositioning.Any || IsWater(pixel) == (water == WaterPositioning.OnlyWater));

    public bool CanStand(Vector3 position) => IsFree(position) && FindLevelGround(position) is not null;

    /// <summary>How far the ground rises or falls within a metre.</summary>
    public float MeasureUnevenness(Vector3 place) =>
        ((Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
            .Max(step => MathF.Abs(HeightAt(place + step) - place.Y));

    public void BlockPoiPositionPixels(Vector3 position, int radius)
    {
        var (x, y) = WorldToCollisionPixel(position);
        foreach (var (dx, dy) in ArrayMaskTool.Around((0, 0), radius))
        {
            if (_taken.Contains(x + dx, y + dy) && dx * dx + dy * dy <= (radius + 1) * (radius + 1))
                _taken[x + dx, y + dy] = true;
        }
    }

    /// <summary>The ground below a point, if it is level, dry and no nearer than a metre to what blocks.</summary>
    public Vector3? FindLevelGround(Vector3 point)
    {
        var (x, y) = WorldToCollisionPixel(point);
        bool isLevel = ArrayMaskTool.Positions(4, 4).All(step => !tiles.IsCollision(x + step.X - 1, y + step.Y - 1))
            && terrain.GetSteepness(point.X / terrain.Size.X, point.Z / terrain.Size.Z) < SteepestHazardGround;
        float height = terrain.GetWorldYForWorldCoordinates(point.X, point.Z);
        return isLevel && height > 0 ? point with { Y = height } : null;
    }

    private (int X, int Y)? GetNonCollisionPixelFromCenter((int X, int Y) tile, int reach)
    {
        const int Middle = TileWidth / 2;
        return Enumerable.Range(0, Middle)
            .SelectMany(ring => ArrayMaskTool.Around((0, 0), ring)
                .Where(step => Math.Abs(step.X) == ring || Math.Abs(step.Y) == ring))
            .Select(step => ((int X, int Y)?)(tile.X * TileWidth + Middle + step.X, tile.Y * TileWidth + Middle + step.Y))
            .FirstOrDefault(pixel => pixel is var (x, y) && (reach == 0 || !IsWater((x, y)))
                && ArrayMaskTool.Around((x, y), reach).All(near => !tiles.IsCollision(near.X, near.Y)));
    }

    private static void KeepBest(List<(int X, int Y)> pixels, Func<(int X, int Y), float> valueOf)
    {
        float best = pixels.Select(valueOf).DefaultIfEmpty().Max();
        pixels.RemoveAll(pixel => valueOf(pixel) < best);
    }

    private static IEnumerable<(int X, int Y)> PixelsOf((int X, int Y) tile) => ArrayMaskTool.Positions(TileWidth, TileWidth)
        .Select(step => (tile.X * TileWidth + step.X, tile.Y * TileWidth + step.Y));

    /// <summary>To the north-east, where the camera looks.</summary>
    private int MeasureVista((int X, int Y) pixel, int most)
    {
        int seen = 0;
        while (seen < most && IsDryWay(seen + 1, seen + 1) && IsDryWay(seen + 1, seen) && IsDryWay(seen, seen + 1))
            seen++;
        return seen;

        bool IsDryWay(int east, int north) => !tiles.IsCollision(pixel.X + east, pixel.Y + north)
            && !IsWater((pixel.X + east, pixel.Y + north));
    }

    private int EvaluateTile(int index) => (int)(tiles.GetTileValue(TileOf(index).X, TileOf(index).Y) * 100);

    private List<(int X, int Y)> FindMatchingMaterialPixels(
        (int X, int Y) tile, GameDesignPlaceable rules, TileLayerType layers) =>
    [
        .. from markers in tiles.GetTile(tile.X, tile.Y).GetColoredPixelsList() ?? []
           where layers.HasOneFlag(markers.Key)
           from marker in markers.Value
           let pixel = (X: tile.X * TileWidth + marker % TileWidth, Y: tile.Y * TileWidth + marker / TileWidth)
           where ArrayMaskTool.Around(pixel, rules.TerrainMaterialSpace).All(near => Suits(near, rules.WaterType))
           select pixel,
    ];

    private bool IsWater((int X, int Y) pixel) => MiddleOf(pixel).Y <= 0;

    private Vector3 ToWorld(Vector2 pixel) => OnGround(ToGround(pixel));

    private Vector2 ToGround(Vector2 pixel) => (pixel * verticesPerPixel + offset) * terrain.ScaleXz;

    private bool[,] CreateMask()
    {
        bool[,] blocked = new bool[_taken.GetLength(0), _taken.GetLength(1)];
        foreach (var (x, y) in blocked.Positions())
            blocked[x, y] = tiles.IsCollision(x, y);
        return blocked;
    }
}
