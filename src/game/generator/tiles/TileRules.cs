/*
 * Tests a tile collection's pictures, then its tiles, and hands each fault to the SettingCheck.
 * The search for a gap runs only if no size was refused. It pairs the neighbours a cell can meet
 * in the west and south, and asks for a tile for each of the four ways to have north and east open
 * or closed. Only the first gap is reported.
 */
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>What a collection must offer so that every maze can be laid from it without a gap.</summary>
internal static class TileRules
{
    private const int Last = TileWidth - 1;

    public static void Check(CollisionTileCollection collection, SettingCheck check)
    {
        // Faults noted before this call do not stop the search for gaps.
        int known = check.Faults.Count;
        foreach (var image in collection.CollisionTextures)
            CheckSize(check, nameof(collection.CollisionTextures), image, side => side == TileWidth, "16 pixels");
        foreach (var image in collection.CollisionPatchTextures)
            CheckSize(check, nameof(collection.CollisionPatchTextures), image, side => side % TileWidth == 0, "a multiple of 16");
        if (collection.CollisionTileSheet.OrNull() is { } sheet)
            CheckSize(check, nameof(collection.CollisionTileSheet), sheet, IsWholeCells, "cells of 16 with gaps of 1");

        if (check.Faults.Count == known && FindGap(collection.Prepared()) is { } gap)
            check.Refuse("", $"'{collection.Name}'", gap);
    }

    /// <summary>
    /// With a pitch of 17, two cells and the gap between them take 33 pixels, remainder 16; a gap
    /// after the last makes 34, remainder 0.
    /// </summary>
    private static bool IsWholeCells(int side) => side % CollisionTileCollection.SheetPitch is TileWidth or 0;

    private static void CheckSize(SettingCheck check, string field, Texture image, Func<int, bool> isRight, string rule)
    {
        if (!isRight(image.Width) || !isRight(image.Height))
            check.Refuse(field, $"'{image.Name}' of {image.Width} × {image.Height} pixels", $"each side must be {rule}");
    }

    /// <summary>Whatever lies west and south of a cell, the maze may want its north and its east open or closed.</summary>
    private static string? FindGap(CollisionTileCollection collection)
    {
        // Tiles with an open corner do not count as an offer, though a cell may still meet them as
        // neighbours.
        var offered = collection.GetAllTiles()
            .Where(tile => !tile.HasOpenCorner)
            .Select(tile => (tile.westSideValue, tile.southSideValue, tile.IsOpenNorth, tile.IsOpenEast))
            .ToHashSet();
        // A cell shut on all four sides needs no tile from the collection.
        offered.Add((FullCollisionBorderValue, FullCollisionBorderValue, false, false));
        var southern = Neighbours(collection, Side.North);
        bool[] states = [false, true];

        // Both pixels touch the cell's south-west corner, so a pair that disagrees there is passed
        // over. The query is lazy and ends at the first gap; null means there is none.
        return (
            from west in Neighbours(collection, Side.East)
            from south in southern
            where west.IsCollision(Last, 0) == south.IsCollision(0, Last)
            from north in states
            from east in states
            where !offered.Contains((west.eastSideValue, south.northSideValue, north, east))
            select $"it has no tile that fits {Describe(west, Side.East)} in the west and {Describe(south, Side.North)} in the "
                + $"south and is {Describe(north)} to the north and {Describe(east)} to the east").FirstOrDefault();
    }

    /// <summary>One tile for each value that a cell may meet on that side of its neighbour.</summary>
    private static List<CollisionTile> Neighbours(CollisionTileCollection collection, Side facing)
    {
        var entrances = collection.GetAllTilePatches().SelectMany(patch => patch.Exits).Where(exit => exit.Side == facing);
        // DistinctBy keeps the first tile of each value, so the solid tile must stand in front to
        // represent its own.
        return
        [
            .. collection.GetAllTiles().Prepend(CollisionTileMap.SolidTile).Concat(entrances.Select(exit => exit.Tile))
                .DistinctBy(tile => tile.ValueOf(facing)),
        ];
    }

    private static string Describe(bool isOpen) => isOpen ? "open" : "closed";

    private static string Describe(CollisionTile tile, Side side) => !tile.IsOpen(side)
        ? "a wall"
        : $"{(tile.tileCollectionIndex > 0 ? $"tile {tile.tileCollectionIndex}" : "a room")} (side value {tile.ValueOf(side)})";
}
