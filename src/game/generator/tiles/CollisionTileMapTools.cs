using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Turns a tile map into a mask of any resolution, and joins the parts of a map that fall apart.</summary>
public sealed partial class CollisionTileMapTools
{
    /// <summary>One cell for each pixel.</summary>
    public static bool[,] GenerateCollisionMask(CollisionTileMap map) =>
        GenerateCollisionMask(map, Math.Max(map.XTiles, map.YTiles) * TileWidth, 1, 0, 0);

    /// <summary>A square mask in which true is blocked, as is everything around the map. The map must fit into it.</summary>
    public static bool[,] GenerateCollisionMask(
        CollisionTileMap map, int maskResolution, int pixelsPerCollisionPixel, int xOffset, int yOffset) =>
        GenerateCollisionMask(
            map, maskResolution, pixelsPerCollisionPixel, xOffset, yOffset, collisionValue: true, noCollisionValue: false);

    public static T[,] GenerateCollisionMask<T>(
        CollisionTileMap map, int maskResolution, int pixelsPerCollisionPixel, int xOffset, int yOffset,
        T collisionValue, T noCollisionValue)
    {
        var mask = ArrayMaskTool.CreateMask(maskResolution, maskResolution, collisionValue);
        int side = TileWidth * pixelsPerCollisionPixel;
        foreach (var (x, y) in ArrayMaskTool.Positions(map.XTiles, map.YTiles))
        {
            if (map.GetTile(x, y) is var tile && tile != CollisionTileMap.SolidTile)
                Stamp(mask, xOffset + x * side, yOffset + y * side, tile, pixelsPerCollisionPixel, noCollisionValue);
        }
        return mask;
    }

    private static void Stamp<T>(T[,] mask, int left, int bottom, CollisionTile tile, int scale, T walkable)
    {
        bool[,] blocked = tile.GetOrCreateCollisionSet();
        for (int x = 0; x < TileWidth * scale; x++)
        {
            for (int y = 0; y < TileWidth; y++)
            {
                for (int step = 0; step < scale && !blocked[x / scale, y]; step++)
                    mask[left + x, bottom + y * scale + step] = walkable;
            }
        }
    }
}
