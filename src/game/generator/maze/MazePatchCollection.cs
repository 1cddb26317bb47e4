/*
 * Turns rooms into blocks of maze tiles for a strategy to place. They come either from a tile
 * collection, cell by cell, or from small drawings that are parsed and then added again in several
 * orientations. The drawings step in only if the list is empty when it is asked for, and their
 * tiles keep the room index -1, so they point to no room of a tile collection.
 */
using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator.Modules.Maze;

/// <summary>The rooms that a strategy may choose from.</summary>
public sealed class MazePatchCollection
{
    /// <summary>The open sides of each cell, drawn with north at the top; a dash is no cell.</summary>
    private static readonly string[][] BuiltInRooms =
    [
        ["ES  NESW SW", "NES NESW NSW", "NE  NESW NW"],
        ["NES SW", "NE  NSW"],
        ["ES  NSW", "NEW NW"],
        ["ES  ESW  NSW", "NE  NESW NW"],
        ["S", "NW"],
        ["NE  NSW", "-   NS"],
    ];

    private readonly List<MazePatch> _patches = [];

    /// <summary>Never empty: without rooms of its own it takes the built-in ones.</summary>
    public IReadOnlyList<MazePatch> GetPatches()
    {
        if (_patches.Count == 0)
            _patches.AddRange(GenerateDummyCollection()._patches);
        return _patches;
    }

    /// <summary>Room k stands for room k of the tile collection, and says so in its south-west cell.</summary>
    public static MazePatchCollection GenerateCollection(CollisionTileCollection tileCollection)
    {
        var collection = new MazePatchCollection();
        foreach (var (index, patch) in tileCollection.Prepared().GetAllTilePatches().Index())
        {
            var tiles = new MazeTile?[patch.PatchTiles.GetLength(0), patch.PatchTiles.GetLength(1)];
            foreach (var (x, y) in tiles.Positions())
            {
                if (patch.PatchTiles[x, y] is { } tile)
                    tiles[x, y] = CreateMazeTile(tile.IsOpenNorth, tile.IsOpenEast, tile.IsOpenSouth, tile.IsOpenWest);
            }

            // The south-west cell carries the index even where the room has no tile: it then gets
            // one with all sides closed. A room without cells has no place for it.
            if (tiles.Length > 0)
                (tiles[0, 0] ??= new MazeTile()).PatchIndex = index;
            // Rooms without cells are added too, so that positions in this list match the indices.
            collection._patches.Add(new MazePatch(tiles));
        }
        return collection;
    }

    /// <summary>Rooms that need no pictures: they are laid with ordinary tiles.</summary>
    public static MazePatchCollection GenerateDummyCollection()
    {
        var collection = new MazePatchCollection();
        foreach (var patch in BuiltInRooms.Select(ReadRoom))
        {
            collection._patches.Add(patch);
            CreateVariations(patch, collection);
        }
        return collection;
    }

    public static MazeTile CreateMazeTile(bool openNorth, bool openEast, bool openSouth, bool openWest) =>
        new() { OpenNorth = openNorth, OpenEast = openEast, OpenSouth = openSouth, OpenWest = openWest };

    public static void CreateVariations(MazePatch patch, MazePatchCollection collection) => collection._patches.AddRange(
        Orientation.Variations.Select(way => CreateMazeTilePatchVariant(patch, way.RotationDegree, way.Flipped)));

    public static MazePatch CreateMazeTilePatchVariant(MazePatch patch, float rotationDegree, bool flipped) =>
        new(new Orientation(rotationDegree, flipped).Apply(patch.Tiles, CreateMazeTileVariant));

    public static MazeTile CreateMazeTileVariant(MazeTile tile, float rotationDegree, bool flipped)
    {
        var copy = tile.Copy();
        // The flip must come before the turns, or other sides end up open. Each turn brings the
        // east opening to the north and the north one to the west: a tile open to north and east,
        // flipped and turned once, is open to south and west.
        if (flipped)
            (copy.OpenEast, copy.OpenWest) = (copy.OpenWest, copy.OpenEast);
        for (int turn = 0; turn < new Orientation(rotationDegree, flipped).QuarterTurns; turn++)
        {
            (copy.OpenNorth, copy.OpenEast, copy.OpenSouth, copy.OpenWest) =
                (copy.OpenEast, copy.OpenSouth, copy.OpenWest, copy.OpenNorth);
        }
        return copy;
    }

    private static MazePatch ReadRoom(string[] drawing)
    {
        // The drawings are padded with extra spaces, hence no empty entries. The first row sets
        // the width, so no other may be shorter.
        string[][] rows = [.. drawing.Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
        var tiles = new MazeTile?[rows[0].Length, rows.Length];
        foreach (var (x, y) in tiles.Positions())
        {
            // Drawings start in the north but y counts from the south, so y = 0 reads the last
            // row: in the second built-in room, cell (0, 0) is NE and (1, 1) is SW.
            if (rows[^(y + 1)][x] is not "-" and var open)
                tiles[x, y] = CreateMazeTile(open.Contains('N'), open.Contains('E'), open.Contains('S'), open.Contains('W'));
        }
        return new MazePatch(tiles);
    }
}
