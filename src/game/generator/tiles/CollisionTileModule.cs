/*
 * Turns a maze into a tile map whose tiles open on the same sides as the maze's cells. Generate
 * prepares the collection, has GenerateTileMap fill the map, and passes it to WayShaper only if
 * bending or widening is set. Cells are laid row by row from the south-west, and each choice
 * relies on the tiles laid before it, so the order of the loop is part of the fitting.
 */
using ORV.StageGenerator.Modules.Maze;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>The second step of generating: lays a fitting tile on every cell of the maze.</summary>
public sealed class CollisionTileModule
{
    public static CollisionTile SolidTile => CollisionTileCollection.FullCollisionTile;

    /// <summary>None without a maze, and none after a failure, which is logged.</summary>
    public CollisionTileMap? Generate(RandomState randomState, MazeGrid? maze, CollisionTileModuleConfiguration configuration)
    {
        try
        {
            var collection = configuration.CollisionTileCollection;
            // Happens even without a maze, so the collection is ready afterwards in either case.
            PrepareTileCollection(collection);
            if (maze is null)
                return null;

            var map = GenerateTileMap(maze, configuration.AddBorderTiles, collection, randomState);
            if (configuration.Bend > 0 || configuration.Widening > 0)
                WayShaper.Shape(map, configuration.Bend, configuration.Widening);
            return map;
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"error at creating collisionmap with random state {randomState}", exception);
            return null;
        }
    }

    public static void PrepareTileCollection(CollisionTileCollection tileCollection) => tileCollection.Prepared();

    /// <summary>Draws once for each maze tile outside the rooms that any tile fits, row by row from the south.</summary>
    public static CollisionTileMap GenerateTileMap(
        MazeGrid maze, int borderTiles, CollisionTileCollection tileCollection, RandomState randomState)
    {
        // Sets the stream that all draws share, so the same maze, collection and state give the
        // same map.
        RandomStream.Shared.State = randomState;
        var map = new CollisionTileMap(maze.Width + 2 * borderTiles, maze.Height + 2 * borderTiles);
        foreach (var (column, row) in ArrayMaskTool.Positions(maze.Width, maze.Height))
        {
            // The border shifts everything: in a maze 10 wide with 2 border tiles, column 3 of row
            // 0 lies at (5, 2) and has the index 5 + 2 × 14 = 33.
            var (x, y) = (column + borderTiles, row + borderTiles);
            // Cells that an earlier room already covers are passed by, so the room is not
            // overwritten.
            if (map.HasTile(x, y) || maze.GetTile(column, row) is not { } mazeTile)
                continue;

            if (mazeTile.PatchIndex >= 0)
                LayPatch(map, x, y, tileCollection.GetAllTilePatches()[mazeTile.PatchIndex], mazeTile.Value);
            else
                LayTile(map, x, y, tileCollection, mazeTile, diagonal: maze.GetTile(column + 1, row + 1));

            if (mazeTile == maze.StartTile)
                map.StartTileIndex = x + y * map.XTiles;
            else if (mazeTile == maze.EndTile)
                map.EndTileIndex = x + y * map.XTiles;
        }
        return map;
    }

    private static void LayPatch(CollisionTileMap map, int x, int y, CollisionTilePatch patch, float value)
    {
        // The room's cell [0, 0] lands on the given cell and the rest to its north and east. Empty
        // cells leave the map untouched.
        foreach (var (dx, dy) in patch.PatchTiles.Positions())
        {
            if (patch.PatchTiles[dx, dy] is not { } tile)
                continue;
            map.SetTile(x + dx, y + dy, tile);
            map.SetTileValue(x + dx, y + dy, value);
        }
    }

    /// <summary>The west and the south are laid already; the north and the east will have to fit this tile.</summary>
    private static void LayTile(
        CollisionTileMap map, int x, int y, CollisionTileCollection collection, MazeTile mazeTile, MazeTile? diagonal)
    {
        var candidates = collection.GetMatchingTilePrefabs(
            leftTile: map.GetTile(x - 1, y),
            topTile: mazeTile.OpenNorth ? null : SolidTile,
            rightTile: mazeTile.OpenEast ? null : SolidTile,
            bottomTile: map.GetTile(x, y - 1));
        // An open north-east pixel reaches the point where four tiles meet, so it is allowed only
        // if the maze tile diagonally across opens towards that point. Without such a tile it is
        // refused.
        bool mayOpenCorner = diagonal is { OpenWest: true, OpenSouth: true };
        // Fitting alone is not enough: an open side to the north or east is asked for with null,
        // which a closed side would match too.
        candidates.RemoveAll(tile => !OpensLike(tile, mazeTile) || !mayOpenCorner && tile.HasOpenCorner);
        // If nothing fits, the cell stays unlaid, reads as solid and keeps its initial value of 1.
        if (CollisionTileCollection.DrawFrom(candidates) is not { } drawn)
            return;
        map.SetTile(x, y, drawn);
        map.SetTileValue(x, y, mazeTile.Value);
    }

    private static bool OpensLike(CollisionTile tile, MazeTile mazeTile) =>
        tile.IsOpenNorth == mazeTile.OpenNorth && tile.IsOpenEast == mazeTile.OpenEast
        && tile.IsOpenSouth == mazeTile.OpenSouth && tile.IsOpenWest == mazeTile.OpenWest;
}
