/*
 * Tests the path from pictures to a finished tile map: reading a tile's sides and markers,
 * preparing a collection with its eight variants per tile, laying tiles over a maze, repairing a
 * map, and drawing its collision mask. Pictures come mostly from Plans, where white is walkable
 * and black blocked. Tile numbers above 0 stand for single tiles, and 0 or less for tiles of
 * rooms. Several tests compare the shared random stream to show that a failed search draws
 * nothing.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.Maze;
using static ORV.StageGenerator.Modules.GameDesign.GameDesignModule;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class TileTests
{
    [Fact]
    public void ASideHasABitForEachPairOfBlockedPixels()
    {
        // A bit is set only if both pixels of its pair are blocked. Pixel (0, 5) lies in pair 2 of
        // the west side, so 255 - 4 = 251. Pixels (14, 15) and (15, 15) clear pair 7 in the north;
        // (15, 15) alone clears it in the east, leaving 127 for both.
        var tile = new CollisionTile(Picture(16, 16, (x, y) => (x, y) is (0, 5) or (14, 15) or (15, 15)), 1);

        Assert.Equal([127, 127, 255, 251], Sides.FromNorth.Select(side => (int)tile.ValueOf(side)));
    }

    [Fact]
    public void EveryVariantHasTheSidesAndMarkersOfItsOwnPixels()
    {
        var random = new RandomStream(3);
        var picture = Picture(16, 16, (_, _) => random.Range(0, 3) == 0);
        picture.SetPixel(2, 1, Color.Parse("#008000"));
        picture.SetPixel(9, 0, Color.Parse("#123456"));
        var tiles = new CollisionTileCollection { CollisionTextures = [picture] }.Prepared().GetAllTiles();

        // Four counter-clockwise turns, then the mirrored picture and its turns. A turn takes (x,
        // y) to (15 - y, x), so (2, 1) goes to (14, 2); mirroring takes it to (13, 1).
        Assert.Equal(
            [(2, 1), (14, 2), (13, 14), (1, 13), (13, 1), (14, 13), (2, 14), (1, 2)],
            tiles.Select(tile => tile.GetColoredPixelsList()![TileLayerType.Special3].Single()).Select(a => (a % 16, a / 16)));
        // Only Special3 and 0 occur as keys; plain black and white pixels get none of their own.
        Assert.Equal([0, TileLayerType.Special3], tiles[0].GetColoredPixelsList()!.Keys.ToList());
        Assert.All(tiles, tile =>
        {
            // Draws the variant's own pixels afresh and reads the sides from them, so turned side
            // values must agree with turned pixels.
            var redrawn = new CollisionTile(Picture(16, 16, (x, y) => !tile.IsCollision(x, y)), 1);
            Assert.Equal(Sides.FromNorth.Select(redrawn.ValueOf), Sides.FromNorth.Select(tile.ValueOf));
        });
    }

    [Fact]
    public void SheetCellsAreNumberedInReadingOrderAndRoomsByTheirFirstTile()
    {
        var collection = new CollisionTileCollection
        {
            CollisionTextures = [Picture(16, 16, (_, _) => false)],
            CollisionTileSheet = Picture(33, 33, (x, y) => x < 17 || y < 17),
            CollisionPatchTextures = [Tile("N"), Picture(48, 16, (x, _) => x >= 16)],
        }.Prepared();

        // The solid picture keeps number 1. The sheet's cells are numbered from the top left, 2 to
        // 5; the solid top right cell is dropped, but its number 3 stays used.
        Assert.Equal([1, 2, 4, 5], collection.GetAllTiles().Chunk(8).Select(variants => variants[7].tileCollectionIndex));
        Assert.Equal(
            [null, -2, 0], collection.GetAllTilePatches()[8].PatchTiles.Cells().ToArray().Select(t => t?.tileCollectionIndex));
        // Variants 0 to 7 belong to the first room, so 8 is the second one unturned. Its solid
        // first cell has no collision tile, yet the maze still keeps a closed tile there that
        // carries the patch index.
        var anchor = MazePatchCollection.GenerateCollection(collection).GetPatches()[8].Tiles[0, 0]!;
        Assert.Equal((8, false), (anchor.PatchIndex, anchor.HasOpenSide));
    }

    [Fact]
    public void WhenNothingFitsNothingIsDrawn()
    {
        var collection = Collection();
        var solid = CollisionTileMap.SolidTile;
        var before = RandomStream.Shared.State;

        Assert.Null(collection.GetRandomTilePrefab(solid, solid, solid, solid));
        // Null makes no demand on its side, so a dead end fits. A side open over its full width
        // matches none of these tiles, whose ways are eight pixels wide.
        Assert.True(collection.HasMatchingTilePrefabs(solid, solid, solid, null));
        Assert.False(collection.HasMatchingTilePrefabs(new CollisionTile(Picture(16, 16, (_, _) => true), 1), null, null, null));
        Assert.Equal(before, RandomStream.Shared.State);
    }

    [Fact]
    public void TheMapFollowsTheMazeWithItsRoomsValuesAndEnds()
    {
        var collection = Collection(Picture(32, 16, (x, y) => IsOnWay(x < 16 ? "ES" : "NEW", x % 16, y)));
        var strategy = new SequentialRoomsStrategy { MinEndOffsetY = 6, MaxEndOffsetY = 6, PatchesSequential = 2 };
        var maze =
            new MazeModule().Generate(Seed(4), new() { CollisionTileCollection = collection, GenerationStrategy = strategy });

        var map = CollisionTileModule.GenerateTileMap(maze, 2, collection, Seed(4));

        // A margin of 2 on each side adds 4 to both measures.
        Assert.Equal((maze.Width + 4, maze.Height + 4), (map.XTiles, map.YTiles));
        // Two rooms of two tiles each.
        Assert.Equal(4, maze.GetTiles().Count(tile => tile is { IsRoom: true }));
        foreach (var (x, y) in ArrayMaskTool.Positions(map.XTiles, map.YTiles))
        {
            // Margin and gaps have no maze tile; a new one stands in with its closed sides and
            // default value, which the map must show there too.
            var cell = maze.GetTile(x - 2, y - 2) ?? new MazeTile();
            Assert.Equal((OpenSides(cell.IsOpen), cell.Value), (OpenSides(map.GetTile(x, y).IsOpen), map.GetTileValue(x, y)));
            // The open side is asked for as well, because the tile number alone does not tell a
            // room from solid ground.
            Assert.Equal(cell.IsRoom, cell.HasOpenSide && map.GetTile(x, y).tileCollectionIndex <= 0);
            Assert.Equal(cell == maze.StartTile, map.StartTileIndex == x + y * map.XTiles);
            Assert.Equal(cell == maze.EndTile, map.EndTileIndex == x + y * map.XTiles);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACornerIsOnlyOpenWhereTheDiagonalTileCanGoOn(bool diagonalIsOpen)
    {
        // The walkable part reaches the corner pixel (15, 15), so the tile diagonally across must
        // carry the open ground on.
        var collection =
            new CollisionTileCollection { CollisionTextures = [Picture(16, 16, (x, y) => x > 3 && y > 3)] }.Prepared();
        var maze = new MazeGrid();
        maze.SetTile(0, 0, MazePatchCollection.CreateMazeTile(true, true, false, false));
        maze.SetTile(1, 1, MazePatchCollection.CreateMazeTile(false, false, true, diagonalIsOpen));
        maze.WrapContent();

        // If the diagonal tile is closed to the west, the only picture cannot be used at (0, 0),
        // and solid ground is laid instead.
        Assert.Equal(diagonalIsOpen, CollisionTileModule.GenerateTileMap(maze, 0, collection, Seed(1)).GetTile(0, 0).HasOpenSide);
    }

    [Fact]
    public void FailuresAreLoggedAndChangeNothing()
    {
        using var log = new LogLines();
        var map = new CollisionTileMap(1, 1);
        var maze = new MazeGrid();
        // The collection below has no rooms, so patch 3 cannot be found and Generate logs the
        // failure and returns null.
        maze.SetTile(0, 0, new MazeTile { PatchIndex = 3 });
        maze.WrapContent();

        map.SetTileValue(-1, 0, 5);
        map.SetTile(0, 0, null);
        Assert.Null(new CollisionTileModule().Generate(Seed(1), maze, new() { CollisionTileCollection = Collection() }));

        // Outside the map the value reads 0; inside, an untouched tile has 1. The refused calls
        // altered neither.
        Assert.Equal((0, 1), (map.GetTileValue(-1, 0), map.GetTileValue(0, 0)));
        Assert.Collection(
            log.Errors,
            line => Assert.EndsWith("Error tile -1,0 is out of map bounds!", line),
            line => Assert.EndsWith("Error tile 0,0 is null!", line),
            line => Assert.Contains($"error at creating collisionmap with random state {Seed(1)}\n", line));
    }

    [Fact]
    public void TheMaskScalesAndShiftsTheMapAndBlocksTheRest()
    {
        var map = new CollisionTileMap(2, 1);
        map.SetTile(1, 0, new CollisionTile(Tile("NE"), 1));

        // At scale 2 the tile covers x from 35 to 66 and y from 5 to 36. The first columns and
        // rows are tested apart because whole-number division rounds towards zero: (2 - 3) / 2 is
        // 0 and would read a pixel of the map.
        Assert.Equal(
            Grid(70, 70, (x, y) => x < 3 || y < 5 || map.IsCollision((x - 3) / 2, (y - 5) / 2) ? 7 : 0),
            CollisionTileMapTools.GenerateCollisionMask(map, 70, 2, 3, 5, 7, 0));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 4)]
    public void TheRepairJoinsNeighboursAndDigsToThoseFarAway(int left, int row)
    {
        var map = new CollisionTileMap(5, 5);
        // Two pairs of joined tiles, one in the lower left. The other lies directly above it in
        // the first case and in the opposite corner in the second.
        foreach (var (x, y) in new[] { (0, 0), (left, row) })
        {
            map.SetTile(x, y, new CollisionTile(Tile("E"), 1));
            map.SetTile(x + 1, y, new CollisionTile(Tile("W"), 1));
        }
        var tools = new CollisionTileMapTools(map, Collection());
        Assert.Equal(2, tools.AnalyzeTileGroups());

        tools.AnalyzeAndFix();

        Assert.Equal(1, tools.AnalyzeTileGroups());
        // Looks one tile past the east and north edges too, so the repair may not leave an open
        // side facing out there.
        Assert.All(ArrayMaskTool.Positions(5, 5), cell => Assert.True(
            map.GetTile(cell.X, cell.Y).ConnectsToEast(map.GetTile(cell.X + 1, cell.Y))
            && map.GetTile(cell.X, cell.Y).ConnectsToNorth(map.GetTile(cell.X, cell.Y + 1))));
    }

    [Fact]
    public void EachLayerHasAColourOfItsOwn()
    {
        Assert.All(Enum.GetValues<TileLayerType>(), layer =>
            Assert.Equal(layer, TileLayerTypeExtension.LayerByColor(TileLayerTypeExtension.ColorByLayer(layer))));
        // Two layers combined have no colour of their own and give black.
        Assert.Equal(Color.Black, TileLayerTypeExtension.ColorByLayer(TileLayerType.Enemy | TileLayerType.Hazard));
    }

    [Fact]
    public void TilesAndTheirValuesAreShuffledTogether()
    {
        int[] tiles = [0, 1, 2, 3, 4, 5], values = [0, 10, 20, 30, 40, 50];
        RandomStream.Shared.Seed(1);

        Shuffle(tiles, values);

        // Both arrays are shuffled in place by the same moves, so each value stays ten times its
        // tile. The last check makes sure that this seed moves anything at all.
        Assert.Equal(tiles.Select(tile => tile * 10), values);
        Assert.NotEqual(tiles.Order(), tiles);
    }
}
