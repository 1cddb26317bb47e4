/*
 * Builds the inputs that the generator's tests share: random states, drawn tiles, tile collections
 * and filled grids. Tile draws its ways with IsOnWay through Picture, and Collection turns such
 * pictures into a prepared set. Seed and Rough use streams of their own, so calling them does not
 * move the shared stream that many tests compare.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.Tests.Generator;

/// <summary>Small tiles, grids and seeds for the generator's tests.</summary>
internal static class Plans
{
    public static RandomState Seed(int seed) => new RandomStream(seed).State;

    public static Texture Picture(int width, int height, Func<int, int, bool> isWalkable)
    {
        var picture = new Texture(width, height);
        foreach (var (x, y) in ArrayMaskTool.Positions(width, height))
            picture.SetPixel(x, y, isWalkable(x, y) ? Color.White : Color.Black);
        return picture;
    }

    /// <summary>Ways eight pixels wide from the middle to the sides named by their first letters.</summary>
    public static Texture Tile(string open) => Picture(16, 16, (x, y) => IsOnWay(open, x, y));

    /// <summary>
    /// Two crossing bands cover pixels 4 to 11, each running to the edge only on a named side. y
    /// counts upwards: "N" is walkable for x from 4 to 11 and y from 4 to 15.
    /// </summary>
    public static bool IsOnWay(string open, int x, int y) =>
        x >= (open.Contains('W') ? 0 : 4) && x < (open.Contains('E') ? 16 : 12) && y is >= 4 and < 12
        || y >= (open.Contains('S') ? 0 : 4) && y < (open.Contains('N') ? 16 : 12) && x is >= 4 and < 12;

    /// <summary>The five tiles from which every maze can be laid.</summary>
    public static CollisionTileCollection Collection(params Texture[] rooms) =>
        new CollisionTileCollection
        {
            CollisionTextures = [Tile("N"), Tile("NS"), Tile("NE"), Tile("NES"), Tile("NESW")],
            CollisionPatchTextures = [.. rooms],
        }.Prepared();

    /// <summary>
    /// Letters come in the order north, east, south, west, so a corner open to south and east reads
    /// "ES".
    /// </summary>
    public static string OpenSides(Func<Side, bool> isOpen) =>
        string.Concat(Sides.FromNorth.Where(isOpen).Select(side => side.ToString()[0]));

    public static T[,] Grid<T>(int width, int height, Func<int, int, T> valueAt)
    {
        var grid = new T[width, height];
        foreach (var (x, y) in grid.Positions())
            grid[x, y] = valueAt(x, y);
        return grid;
    }

    /// <summary>
    /// Equal arguments give equal grids, so a test can rebuild its input to see whether it was
    /// written to.
    /// </summary>
    public static float[,] Rough(int width, int height, int seed = 1)
    {
        var random = new RandomStream(seed);
        return Grid(width, height, (_, _) => random.Range(0f, 3f));
    }
}
