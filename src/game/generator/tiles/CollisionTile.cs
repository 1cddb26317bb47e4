using ORV.StageGenerator.Modules.GameDesign;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>A square piece of a stage's plan: black pixels block, all others can be walked, coloured ones mark places.</summary>
/// <remarks>
/// A side's value has a bit for each pair of pixels that is wholly blocked, counted from the west or the south. Two tiles
/// fit together where their facing values are equal.
/// </remarks>
public sealed class CollisionTile
{
    public const int TileWidth = 16;
    public const byte FullCollisionBorderValue = 255;

    /// <summary>The picture as drawn, which all variants share; none for the solid tile.</summary>
    public Texture? texture;

    /// <summary>From 1 for single and sheet tiles, -(p + 1) for the first tile of room picture p, else 0.</summary>
    public int tileCollectionIndex;

    public float rotationDegree;
    public bool flipped;
    public byte northSideValue;
    public byte eastSideValue;
    public byte southSideValue;
    public byte westSideValue;

    private bool[,]? _collisionSet;
    private OrderedDictionary<TileLayerType, List<int>>? _coloredPixels;

    public CollisionTile()
    {
    }

    public CollisionTile(Texture image, int collectionIndex)
    {
        (texture, tileCollectionIndex) = (image, collectionIndex);
        (southSideValue, northSideValue) = (GetHorizontalBorderValue(0), GetHorizontalBorderValue(TileWidth - 1));
        (westSideValue, eastSideValue) = (GetVerticalBorderValue(0), GetVerticalBorderValue(TileWidth - 1));
    }

    /// <summary>How many pixels each bit of a side's value stands for.</summary>
    public static IReadOnlyList<int> TileBorderValues { get; } = [2, 2, 2, 2, 2, 2, 2, 2];

    public bool IsOpenNorth => IsOpen(Side.North);

    public bool IsOpenEast => IsOpen(Side.East);

    public bool IsOpenSouth => IsOpen(Side.South);

    public bool IsOpenWest => IsOpen(Side.West);

    public bool HasOpenSide => IsOpenNorth || IsOpenEast || IsOpenSouth || IsOpenWest;

    /// <summary>
    /// Whether its north-east pixel can be walked. A collection has thousands of tiles, most of which are asked no more than this.
    /// </summary>
    public bool HasOpenCorner => _collisionSet is null && texture.Exists()
        ? PixelAsLaid(TileWidth - 1, TileWidth - 1) != Color.Black
        : !IsCollision(TileWidth - 1, TileWidth - 1);

    private Orientation Orientation => new(rotationDegree, flipped);

    public bool IsOpen(Side side) => ValueOf(side) != FullCollisionBorderValue;

    public byte ValueOf(Side side) => side switch
    {
        Side.North => northSideValue,
        Side.East => eastSideValue,
        Side.South => southSideValue,
        _ => westSideValue,
    };

    public bool ConnectsToNorth(CollisionTile? northTile) => northTile is null || northTile.southSideValue == northSideValue;

    public bool ConnectsToEast(CollisionTile? eastTile) => eastTile is null || eastTile.westSideValue == eastSideValue;

    public bool ConnectsToSouth(CollisionTile? southTile) => southTile is null || southTile.northSideValue == southSideValue;

    public bool ConnectsToWest(CollisionTile? westTile) => westTile is null || westTile.eastSideValue == westSideValue;

    public bool IsCollision(int colX, int colY) => GetOrCreateCollisionSet()[colX, colY];

    /// <summary>The blocked pixels of the tile as it is laid. Only to be read.</summary>
    public bool[,] GetOrCreateCollisionSet() => _collisionSet ??= texture.Exists()
        ? ReadAsLaid(color => color == Color.Black)
        : ArrayMaskTool.CreateMask(TileWidth, TileWidth, true);

    /// <summary>
    /// The markers of the tile as it is laid, each as y × 16 + x, the layers in the order of their first pixel. Only to be
    /// read; none for a tile without a picture.
    /// </summary>
    public OrderedDictionary<TileLayerType, List<int>>? GetColoredPixelsList() =>
        _coloredPixels ??= texture.Exists() ? FindMarkers(ReadAsLaid(color => color)) : null;

    public byte GetHorizontalBorderValue(int y) => BorderValue((x, width) => CountPixels(x, y, width, 1, Color.Black));

    public byte GetVerticalBorderValue(int x) => BorderValue((y, height) => CountPixels(x, y, 1, height, Color.Black));

    /// <summary>Counts in the picture as drawn.</summary>
    public int CountPixels(int x, int y, int width, int height, Color color) =>
        ArrayMaskTool.Positions(width, height).Count(offset => texture!.GetPixel(x + offset.X, y + offset.Y) == color);

    /// <summary>This tile with other ground than its picture shows.</summary>
    internal CollisionTile With(bool[,] blocked, OrderedDictionary<TileLayerType, List<int>> markers)
    {
        var changed = (CollisionTile)MemberwiseClone();
        (changed._collisionSet, changed._coloredPixels) = (blocked, markers);
        return changed;
    }

    private static byte BorderValue(Func<int, int, int> countBlocked)
    {
        int value = 0;
        for (int bit = 0, start = 0; bit < TileBorderValues.Count; start += TileBorderValues[bit++])
        {
            if (countBlocked(start, TileBorderValues[bit]) == TileBorderValues[bit])
                value |= 1 << bit;
        }
        return (byte)value;
    }

    private T[,] ReadAsLaid<T>(Func<Color, T> read)
    {
        var grid = new T[TileWidth, TileWidth];
        foreach (var (x, y) in grid.Positions())
            grid[x, y] = read(PixelAsLaid(x, y));
        return grid;
    }

    private Color PixelAsLaid(int x, int y)
    {
        (x, y) = Orientation.FindSource(x, y, TileWidth);
        return texture!.GetPixel(x, y);
    }

    private static OrderedDictionary<TileLayerType, List<int>> FindMarkers(Color[,] colors)
    {
        OrderedDictionary<TileLayerType, List<int>> markers = [];
        foreach (var (x, y) in colors.Positions())
        {
            if (colors[x, y] == Color.Black || colors[x, y] == Color.White)
                continue;
            var layer = TileLayerTypeExtension.LayerByColor(colors[x, y]);
            markers.TryAdd(layer, []);
            markers[layer].Add(y * TileWidth + x);
        }
        return markers;
    }
}
