using ORV.StageGenerator.Modules.CollisionTiles;
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>Marks the water along the ways, where a fishing spot can be reached from the shore.</summary>
internal static class ShoreMarkers
{
    /// <summary>Pixels to the way in the north: near enough to cast, and clear of it.</summary>
    private const int Distance = 2;

    /// <summary>Metres of water.</summary>
    private const float Depth = 0.35f;

    public static void Add(PlacementGrid grid)
    {
        var tiles = grid.Tiles;
        foreach (var (tileX, tileY) in ArrayMaskTool.Positions(tiles.XTiles, tiles.YTiles))
        {
            var tile = tiles.GetTile(tileX, tileY);
            if (tile.GetColoredPixelsList() is not { } markers)
                continue;
            List<int> shallows =
            [
                .. ArrayMaskTool.Positions(TileWidth, TileWidth)
                    .Select(cell => (X: tileX * TileWidth + cell.X, Y: tileY * TileWidth + cell.Y))
                    .Where(pixel => IsOffShore(tiles, pixel.X, pixel.Y) && grid.MiddleOf(pixel).Y < -Depth)
                    .Select(pixel => pixel.Y % TileWidth * TileWidth + pixel.X % TileWidth),
            ];
            if (shallows.Count > 0)
            {
                markers = new OrderedDictionary<TileLayerType, List<int>>(markers) { [TileLayerType.Special1] = shallows };
                tiles.SetTile(tileX, tileY, tile.With(tile.GetOrCreateCollisionSet(), markers));
            }
        }
    }

    /// <summary>Whoever uses the spot stands north of it, on the way; nothing nearer is part of that.</summary>
    private static bool IsOffShore(CollisionTileMap tiles, int x, int y) =>
        ArrayMaskTool.Positions(3, 2).All(step => !tiles.IsCollision(x + step.X - 1, y + Distance + step.Y))
        && ArrayMaskTool.Around((x, y), 1).All(pixel => tiles.IsCollision(pixel.X, pixel.Y));
}
