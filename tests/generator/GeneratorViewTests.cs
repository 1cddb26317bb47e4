/*
 * Runs the generator's visual helpers in a test game and checks what they draw by pixels and by
 * counts of objects. The maze view is read at chosen points of its texture, the tile finder by its
 * result and the children it leaves on the canvas, and the stage sheet by how many pixels have a
 * given colour.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.Maze;
using static ORV.Tests.Generator.Plans;

namespace ORV.Tests.Generator;

public sealed class GeneratorViewTests
{
    [Fact]
    public void TheMazeViewDrawsRoomsCorridorsAndOpenSides()
    {
        using var game = new TestGame();
        var image = RectTransform.Create("Maze").GameObject.AddComponent<Image>();
        var maze = new MazeGrid();
        maze.SetTile(0, 0, new MazeTile { IsRoom = true, OpenNorth = true });
        maze.SetTile(2, 1, new MazeTile { IsCorridor = true });
        maze.WrapContent();

        image.GameObject.AddComponent<MazeRenderer>().SetMaze(maze);

        var picture = image.Sprite!.Texture;
        // The wrapped maze is 3 x 2 tiles of 32 pixels with one more line at the end: 3 * 32 + 1 =
        // 97 and 2 * 32 + 1 = 65.
        Assert.Equal(new Vector2(97, 65), image.RequireComponent<RectTransform>().Size);
        // The first four points lie in the room at (0, 0), the fifth in the unset tile (1, 0) and
        // the last in the corridor at (2, 1).
        Assert.Equal(
            ["00FF00", "FFFFFF", "0000FF", "0000FF", "808080", "E6E6E6"],
            new (int X, int Y)[] { (16, 31), (16, 5), (5, 5), (5, 27), (40, 5), (70, 40) }
                .Select(at => picture.GetPixel(at.X, at.Y).ToHex()));
    }

    /// <summary>
    /// The third case reaches both limits: the search stops at four rings and two of them are
    /// shown. Without tiles there is nothing to combine and nothing is missing.
    /// </summary>
    [Theory]
    [InlineData("N NS NE NES NESW", 10, 1000, 0, 0)]
    [InlineData("N NS NE", 10, 1000, 5, 5)]
    [InlineData("N NS NE", 3, 4, 4, 2)]
    [InlineData("", 10, 1000, 0, 0)]
    public void TheFinderShowsTheRingsThatNoTileFits(string tiles, int visible, int limit, int found, int shown)
    {
        using var game = new TestGame();
        var canvas = RectTransform.Create("Gaps").GameObject.AddComponent<Canvas>();
        var finder = canvas.GameObject.AddComponent(new MissingConnectionTileFinder
        {
            canvas = canvas,
            collection = new() { CollisionTextures = [.. tiles.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Tile)] },
            tilePreviewPrefab = RectTransform.Create("Preview").GameObject.AddComponent<Image>(),
            maxVisibleCombinations = visible,
            maxCheckedCombinations = limit,
        });
        game.Step(5);

        finder.RefreshTest();
        game.Step(5);

        // Each ring shown adds four children to the canvas, so five rings make 20.
        Assert.Equal((found, 4 * shown), (finder.MissingCombinations, canvas.Transform.ChildCount));
    }

    [Fact]
    public void ASheetShowsSeaLandStartAndExit()
    {
        using var game = new TestGame();
        var setting = StageSetting.LoadAll(game.World.Resources).Single(candidate => candidate.Name == "region_1_beach");

        var pixels = StageSheet.DrawStage(setting, seed: 1, side: 160).Pixels.ToArray();

        // Pixels with more than twice as much blue as red count as sea; the bounds demand that
        // neither sea nor land fills the sheet.
        Assert.InRange(pixels.Count(pixel => pixel.B > 2 * pixel.R), pixels.Length / 10, pixels.Length * 9 / 10);
        Assert.InRange(pixels.Count(pixel => pixel == new Color32(0, 255, 0)), 100, 400);
        Assert.InRange(pixels.Count(pixel => pixel == new Color32(255, 0, 0)), 100, 400);
    }
}
