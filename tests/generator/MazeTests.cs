/*
 * Tests the maze grid, its built-in rooms and the strategies that lay a maze between a start and
 * an end. Most tests fix the end's offset with EndingAt, run MazeModule through Generate with a
 * seed, and then compare tile values and open sides. Positions are read after the content has been
 * moved to the origin, so tests look up the start tile where its place may differ. The chosen
 * seeds belong to the present order of random draws; a change in that order can call for other
 * seeds.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Maze;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class MazeTests
{
    [Fact]
    public void WrappingMovesTheContentToTheOriginAndStoresItsEmptyCells()
    {
        MazeTile first = new(), second = new();
        var maze = new MazeGrid();
        // Content spans x from -2 to 1 and y from 3 to 5, hence 4 by 3. This tile moves to (3, 2),
        // which is index 3 + 2 * 4 = 11, the last of twelve.
        maze.SetTile(1, 5, second);
        maze.SetTile(-2, 3, first);

        maze.WrapContent();

        // The version counts the two SetTile calls; wrapping does not raise it here.
        Assert.Equal((4, 3, 2), (maze.Width, maze.Height, maze.Version));
        Assert.Equal([first, .. new MazeTile?[10], second], maze.GetTiles());
        Assert.Equal((true, 3, 2), (maze.GetTileCoords(second, out int x, out int y), x, y));
        // An unknown tile gives false and -1 for both coordinates.
        Assert.Equal((false, -1, -1), (maze.GetTileCoords(new MazeTile(), out x, out y), x, y));
    }

    [Fact]
    public void ContentAtTheOriginKeepsItsOrder()
    {
        MazeTile first = new(), second = new();
        var maze = new MazeGrid();
        // The lowest x and y are already 0, so wrapping has nothing to move: tiles stay in the
        // order they were set, and the empty cells between them are not stored.
        maze.SetTile(2, 2, first);
        maze.SetTile(0, 0, second);

        maze.WrapContent();

        Assert.Equal([first, second], maze.GetTiles());
    }

    [Fact]
    public void TheBuiltInRoomsAgreeWithThemselvesInEveryVariant()
    {
        var rooms = new MazePatchCollection().GetPatches();

        // Six rooms with eight variants each. Single throws if the variants of one room differ in
        // their number of exits.
        Assert.Equal([2, 2, 2, 2, 1, 3],
            rooms.Chunk(8).Select(variants => variants.Select(room => room.Exits.Count()).Distinct().Single()));
        Assert.All(rooms, room => Assert.All(room.Cells, cell => Assert.All(Sides.FromNorth, side =>
        {
            var (x, y) = side.Of((cell.X, cell.Y));
            // Cells outside the room or without a tile are skipped; an open side there is an exit,
            // not a disagreement.
            if (room.Tiles.Contains(x, y) && room.Tiles[x, y] is { } neighbour)
                Assert.Equal(cell.Tile.IsOpen(side), neighbour.IsOpen(side.Opposite()));
        })));
    }

    [Theory]
    [InlineData(0, 0, new float[] { 1, 2, 3 })]
    [InlineData(-1, 1, new float[] { 1, 2 })]
    [InlineData(2, 3, new float[] { 1, 1, 2, 3, 4, 5 })]
    public void ASimplePathRanksItsTiles(int endX, int endY, float[] values)
    {
        var maze = Generate(EndingAt(endX, endY, new SimplePathStrategy()), seed: 1);

        // Sorting ignores where a value lies on the way, but the length of the list still fixes
        // the number of tiles.
        Assert.Equal(values, TilesOf(maze).Select(tile => tile.Value).Order());
        Assert.All(TilesOf(maze), tile => Assert.True(tile.IsCorridor));
    }

    [Fact]
    public void ASecondPathMakesALoopAndDeadEndsGetTheirValue() => Assert.All(Enumerable.Range(0, 30), seed =>
    {
        var tiles = TilesOf(Generate(EndingAt(3, 4, new MultiPathStrategy { PathAmount = 2, DeadEnds = 1 }), seed));

        // Each passage is seen from both its tiles, so half the open sides is the number of
        // passages. A connected maze without a loop has one passage fewer than tiles: four in a
        // line have 3, four in a ring have 4.
        Assert.True(tiles.Sum(tile => OpenSides(tile.IsOpen).Length) / 2 >= tiles.Count);
        Assert.Equal(2, tiles.Count(tile => tile.Value == 3));
        Assert.Single(OpenSides(Assert.Single(tiles, tile => tile.Value == 2).IsOpen));
    });

    [Fact]
    public void CascadingValuesRiseAlongTheWayAndDeadEndsGetTheHighest()
    {
        var maze = Generate(EndingAt(0, 5, new MultiPathStrategyCascadeValues { DeadEndLength = 1 }), seed: 3);
        // The start need not be at the origin after wrapping, so its column and row are looked up
        // first.
        maze.GetTileCoords(maze.StartTile!, out int x, out int y);

        // The way runs straight north from the start; its sixth tile, the end, has value 1 again.
        Assert.Equal([1, 2, 3, 4, 5, 1], Enumerable.Range(y, 6).Select(row => maze.GetTile(x, row)!.Value));
        // Seven tiles in all. Taking away the six of the way leaves one 4, which is the dead end.
        Assert.Equal([1, 1, 2, 3, 4, 4, 5], TilesOf(maze).Select(tile => tile.Value).Order());
    }

    [Fact]
    public void TheSecretCentreIsEnteredFromTheEnd()
    {
        var maze = Generate(EndingAt(4, 4, new CenterSecretStrategy { DeadEnds = 0 }), seed: 1);

        Assert.Equal(3, maze.GetTile(2, 2)!.Value);
        // One open side only, towards north or east, where the end at (4, 4) lies; from the
        // start's side the centre is closed.
        Assert.Matches("^[NE]$", OpenSides(maze.GetTile(2, 2)!.IsOpen));
        MazeTile?[] corners = [maze.StartTile, maze.GetTile(0, 4), maze.GetTile(4, 0)];
        // These three corners of the ring have two open sides each. The end's corner is not
        // checked.
        Assert.Equal(["NE", "ES", "NW"], corners.Select(tile => OpenSides(tile!.IsOpen)));
    }

    [Fact]
    public void LanesOfRoomsLieSideBySideAndRiseInValue()
    {
        var strategy = EndingAt(0, 12, new ParallelRoomsStrategy { ParallelPathes = 3, PatchesSequential = 2 });
        var maze = new MazeModule()
            .Generate(Seed(1), new() { CollisionTileCollection = Collection(Tile("NS")), GenerationStrategy = strategy });
        maze.GetTileCoords(maze.StartTile!, out int startX, out int startY);

        // Cells come row by row, so the three lanes of row 4 precede those of row 8. Places are
        // counted from the start.
        var rooms = ArrayMaskTool.Positions(maze.Width, maze.Height)
            .Where(cell => maze.GetTile(cell.X, cell.Y) is { IsRoom: true })
            .Select(cell => (cell.X - startX, cell.Y - startY, maze.GetTile(cell.X, cell.Y)!.Value));
        Assert.Equal([(-3, 4, 2), (0, 4, 2), (3, 4, 2), (-3, 8, 3), (0, 8, 3), (3, 8, 3f)], rooms);
    }

    [Theory]
    [InlineData(155, true)]
    [InlineData(156, false)]
    public void AMazeThatFallsApartIsLaidOutAgainAndAnyOtherIsLeftAlone(int seed, bool isWholeAtFirst)
    {
        // Six rooms for an end only four rows away crowd each other, so that some seeds give a
        // maze in separate pieces.
        var crowded = EndingAt(1, 4, new ParallelRoomsStrategy { ParallelPathes = 1, PatchesSequential = 6 });
        RandomStream.Shared.Seed(seed);
        Assert.Equal(isWholeAtFirst, crowded.GenerateMaze(new MazePatchCollection()).IsConnected());
        // Must be read before Generate moves the shared stream. An equal state afterwards means
        // that one attempt was enough; a further attempt would have drawn more numbers.
        var afterOne = RandomStream.Shared.State;

        Assert.True(Generate(crowded, seed).IsConnected());
        Assert.Equal(isWholeAtFirst, afterOne == RandomStream.Shared.State);
    }

    /// <summary>
    /// Without any path the search for a whole maze must end in an exception rather than go on.
    /// </summary>
    [Fact]
    public void AStrategyThatNeverConnectsIsAnError() =>
        Assert.Throws<InvalidSettingException>(() => Generate(EndingAt(3, 3, new MultiPathStrategy { PathAmount = 0 }), seed: 1));

    /// <summary>
    /// Equal lower and upper limits leave nothing to chance. The strategy passed in is changed and
    /// returned, not copied.
    /// </summary>
    private static MazeGenerationStrategy EndingAt(int x, int y, MazeGenerationStrategy strategy)
    {
        (strategy.MinEndOffsetX, strategy.MaxEndOffsetX, strategy.MinEndOffsetY, strategy.MaxEndOffsetY) = (x, x, y, y);
        return strategy;
    }

    private static MazeGrid Generate(MazeGenerationStrategy strategy, int seed) =>
        new MazeModule().Generate(Seed(seed), new() { CollisionTileCollection = Collection(), GenerationStrategy = strategy });

    /// <summary>
    /// OfType drops the empty cells, which GetTiles returns as null.
    /// </summary>
    private static List<MazeTile> TilesOf(MazeGrid maze) => [.. maze.GetTiles().OfType<MazeTile>()];
}
