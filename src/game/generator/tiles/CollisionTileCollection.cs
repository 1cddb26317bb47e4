/*
 * Cuts pictures into tiles of 16 by 16 pixels and answers which of them fit between given
 * neighbours. GenerateCollection fills one list of single tiles and one of rooms, in which each
 * drawn piece stands directly before its turned and mirrored variants. It has to run, directly or
 * through Prepared, before anything is queried or drawn, since those methods only read the lists.
 * Fitting compares the four side values alone, so a variant gets its values by rearranging those
 * of the drawn tile. Random draws take from RandomStream.Shared and therefore depend on its state
 * and on the order of the list.
 */
using static ORV.StageGenerator.BitShiftingTool;
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>The pictures that a kind of stage is laid from, and the tiles and rooms made of them in all eight ways.</summary>
public sealed class CollisionTileCollection : Asset
{
    /// <summary>From one cell of the sheet to the next: a tile and a gap of one pixel.</summary>
    public const int SheetPitch = TileWidth + 1;

    public List<Texture> CollisionTextures = [];
    public Texture? CollisionTileSheet;
    public List<Texture> CollisionPatchTextures = [];

    private readonly List<CollisionTile> _collisionTileCollection = [];
    private readonly List<CollisionTilePatch> _collisionTilePatchCollection = [];

    /// <summary>The tile that is blocked all over.</summary>
    public static CollisionTile FullCollisionTile { get; } = new()
    {
        northSideValue = FullCollisionBorderValue,
        eastSideValue = FullCollisionBorderValue,
        southSideValue = FullCollisionBorderValue,
        westSideValue = FullCollisionBorderValue,
    };

    /// <summary>
    /// Looks at the single tiles only, not at the rooms.
    /// </summary>
    public bool IsCollectionGenerated => _collisionTileCollection.Count > 0;

    public void GenerateCollection()
    {
        // Emptying both lists first lets a second run replace the tiles instead of doubling them.
        _collisionTileCollection.Clear();
        _collisionTilePatchCollection.Clear();
        foreach (var (index, image) in CollisionTextures.Index())
            AddWithVariations(new CollisionTile(image, index + 1));
        // Maze tiles refer to a room by its position in this list, so the order of pictures and
        // variants must not change between making a maze and laying it.
        foreach (var (index, image) in CollisionPatchTextures.Index())
        {
            var patch = CutPatch(image, index);
            _collisionTilePatchCollection.Add(patch);
            CreateVariations(patch);
        }

        if (CollisionTileSheet.Exists())
            SheetToTiles(CollisionTileSheet);
    }

    /// <summary>Makes the tiles unless an earlier stage has done so.</summary>
    public CollisionTileCollection Prepared()
    {
        // Pictures changed after the first run have no effect until GenerateCollection is called
        // again.
        if (!IsCollectionGenerated)
            GenerateCollection();
        return this;
    }

    public IReadOnlyList<CollisionTile> GetAllTiles() => _collisionTileCollection;

    public CollisionTile GetTilePrefab(int index) => _collisionTileCollection[index];

    public IReadOnlyList<CollisionTilePatch> GetAllTilePatches() => _collisionTilePatchCollection;

    /// <summary>
    /// The tiles that fit between the neighbours, in the collection's order. A missing neighbour fits anything.
    /// </summary>
    public List<CollisionTile> GetMatchingTilePrefabs(
        CollisionTile? leftTile, CollisionTile? topTile, CollisionTile? rightTile, CollisionTile? bottomTile) =>
        _collisionTileCollection.FindAll(Between(leftTile, topTile, rightTile, bottomTile));

    /// <summary>Here the solid tile counts as well.</summary>
    public bool HasMatchingTilePrefabs(
        CollisionTile? leftTile, CollisionTile? topTile, CollisionTile? rightTile, CollisionTile? bottomTile)
    {
        var fits = Between(leftTile, topTile, rightTile, bottomTile);
        // The solid tile fits only if each neighbour that is given shows 255 on its facing side.
        return fits(FullCollisionTile) || _collisionTileCollection.Exists(fits);
    }

    /// <summary>Draws once if any tile fits, else not at all.</summary>
    public CollisionTile? GetRandomTilePrefab(
        CollisionTile? leftTile, CollisionTile? topTile, CollisionTile? rightTile, CollisionTile? bottomTile) =>
        DrawFrom(GetMatchingTilePrefabs(leftTile, topTile, rightTile, bottomTile));

    /// <summary>Any tile but the last.</summary>
    public CollisionTile GetRandomTilePrefab() => GetTilePrefab(RandomStream.Shared.Range(0, _collisionTileCollection.Count - 1));

    public void CreateVariations(CollisionTile tile) => _collisionTileCollection.AddRange(
        Orientation.Variations.Select(way => CreateCollisionTileVariant(tile, way.RotationDegree, way.Flipped)));

    public void CreateVariations(CollisionTilePatch patch) => _collisionTilePatchCollection.AddRange(
        Orientation.Variations.Select(way => CreateCollisionTilePatchVariant(patch, way.RotationDegree, way.Flipped)));

    /// <param name="tile">A tile as it was drawn.</param>
    public static CollisionTile CreateCollisionTileVariant(CollisionTile tile, float rotationDegree, bool flipped)
    {
        var (north, east, south, west) = (tile.northSideValue, tile.eastSideValue, tile.southSideValue, tile.westSideValue);
        // The mirroring comes before the turning. It swaps east and west, and reverses north and
        // south because their bits are counted from the west: a north value of 1, the westmost
        // pair, becomes 128.
        if (flipped)
            (north, east, south, west) = (ReverseBitOrderInByte(north), west, ReverseBitOrderInByte(south), east);
        // Each pass is a quarter turn counter-clockwise: east moves to north, north to west, west
        // to south and south to east. The south end of the east side becomes the east end of the
        // north side, so an east value of 1 turns into a north value of 128, while north keeps its
        // bit order on its way to west.
        for (int turn = 0; turn < new Orientation(rotationDegree, flipped).QuarterTurns; turn++)
            (north, east, south, west) = (ReverseBitOrderInByte(east), south, ReverseBitOrderInByte(west), north);

        // The picture is shared and not turned; rotationDegree and flipped tell the tile how to
        // read it, so they must match the side values worked out above.
        return new CollisionTile
        {
            texture = tile.texture,
            tileCollectionIndex = tile.tileCollectionIndex,
            rotationDegree = rotationDegree,
            flipped = flipped,
            northSideValue = north,
            eastSideValue = east,
            southSideValue = south,
            westSideValue = west,
        };
    }

    public static CollisionTilePatch CreateCollisionTilePatchVariant(
        CollisionTilePatch patch, float rotationDegree, bool flipped) =>
        new(new Orientation(rotationDegree, flipped).Apply(patch.PatchTiles, CreateCollisionTileVariant));

    /// <summary>
    /// Takes nothing from the random stream when the list is empty, so whether any tile fits also
    /// shifts the draws that follow.
    /// </summary>
    internal static CollisionTile? DrawFrom(List<CollisionTile> tiles) =>
        tiles.Count == 0 ? null : tiles[RandomStream.Shared.Range(0, tiles.Count)];

    /// <summary>
    /// The solid tile as a neighbour is a real demand, unlike null: with it to the north, only
    /// tiles whose north value is 255 pass.
    /// </summary>
    private static Predicate<CollisionTile> Between(
        CollisionTile? west, CollisionTile? north, CollisionTile? east, CollisionTile? south) =>
        tile => tile.ConnectsToWest(west) && tile.ConnectsToNorth(north) && tile.ConnectsToEast(east)
            && tile.ConnectsToSouth(south);

    private void AddWithVariations(CollisionTile tile)
    {
        _collisionTileCollection.Add(tile);
        CreateVariations(tile);
    }

    /// <summary>Cells are numbered in reading order; a closed one is left out but keeps its number.</summary>
    private void SheetToTiles(Texture sheet)
    {
        // The last tile has no gap after it, hence the added pixel: two columns are 33 pixels
        // wide, and 34 / 17 gives 2 where 33 / 17 would give 1.
        var (columns, rows) = ((sheet.Width + 1) / SheetPitch, (sheet.Height + 1) / SheetPitch);
        foreach (var (column, rowFromTop) in ArrayMaskTool.Positions(columns, rows))
        {
            // Pixel rows count from the bottom but the cells from the top, so the row is turned
            // round.
            var image = CutTile(sheet, column * SheetPitch, (rows - 1 - rowFromTop) * SheetPitch);
            // Sheet numbers go on after the single pictures: with 3 of those and 4 columns, the
            // cell in row 1, column 2 gets 3 + 1 + 4 + 2 = 10.
            var tile = new CollisionTile(image, CollisionTextures.Count + 1 + rowFromTop * columns + column);
            if (tile.HasOpenSide)
                AddWithVariations(tile);
        }
    }

    private static CollisionTilePatch CutPatch(Texture image, int imageIndex)
    {
        var tiles = new CollisionTile?[image.Width / TileWidth, image.Height / TileWidth];
        int number = -(imageIndex + 1);
        foreach (var (x, y) in tiles.Positions())
        {
            var tile = new CollisionTile(CutTile(image, x * TileWidth, y * TileWidth), number);
            // The negative number stays until the first open tile has taken it, then 0 follows for
            // the rest. Closed cells stay null.
            if (tile.HasOpenSide)
                (tiles[x, y], number) = (tile, 0);
        }
        return new CollisionTilePatch(tiles);
    }

    private static Texture CutTile(Texture source, int left, int bottom)
    {
        var image = new Texture(TileWidth, TileWidth) { Filter = TextureFilter.Nearest };
        for (int y = 0; y < TileWidth; y++)
            source.Pixels.Slice((bottom + y) * source.Width + left, TileWidth).CopyTo(image.Pixels[(y * TileWidth)..]);
        image.Apply();
        return image;
    }
}
