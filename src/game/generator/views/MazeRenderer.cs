/*
 * Turns a maze grid into a texture, one square of colour per tile, and shows it on the image of
 * its object. At the start a strategy makes a maze from a patch collection, and SetMaze puts its
 * texture in place of the last one. The static drawing methods use none of the component's fields,
 * so a maze can also be drawn without an object in a scene.
 */
using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator.Modules.Maze;

/// <summary>Shows a designer a maze of a strategy, in the image on its object.</summary>
public sealed class MazeRenderer : Component
{
    private const float CorridorShade = 0.9f;

    public MazeGenerationStrategy? GenerationStrategy;

    /// <summary>Where the rooms come from; without it the built-in ones are used.</summary>
    public CollisionTileCollection? TileCollection;

    /// <summary>Pixels along a cell.</summary>
    public int MazeTileWidth = 32;

    private Texture? _mazeTexture;

    /// <summary>Draws from the shared generator as it finds it, so each call shows another maze.</summary>
    public void GenerateMaze()
    {
        // Without a strategy the image keeps what it shows.
        if (!GenerationStrategy.Exists())
            return;
        SetMaze(GenerationStrategy.GenerateMaze(TileCollection.Exists()
            ? MazePatchCollection.GenerateCollection(TileCollection)
            : MazePatchCollection.GenerateDummyCollection()));
    }

    public void SetMaze(MazeGrid maze)
    {
        // The field is the only hold on the last texture, so that one goes before the field is
        // overwritten. On the first call it is still null, which OrNull lets pass.
        _mazeTexture.OrNull()?.Destroy();
        _mazeTexture = GenerateMazeTexture(maze, MazeTileWidth);
        RequireComponent<Image>().Sprite = new Sprite(_mazeTexture) { Pivot = Vector2.Zero };
        RequireComponent<RectTransform>().Size = _mazeTexture.Size + Vector2.One;
    }

    public static Texture GenerateMazeTexture(MazeGrid maze, int mazeTileWidth)
    {
        var texture = new Texture(maze.Width * mazeTileWidth, maze.Height * mazeTileWidth) { Filter = TextureFilter.Nearest };
        DrawMaze(maze, mazeTileWidth, texture);
        texture.Apply();
        return texture;
    }

    /// <summary>Corridors are darker, rooms are crossed in blue, and green strokes lead to the open sides.</summary>
    public static void DrawMaze(MazeGrid maze, int mazeTileWidth, Texture texture)
    {
        // Cells for which GetTile gives null are skipped below and stay grey.
        texture.Pixels.Fill(Color.Gray);
        foreach (var (column, row) in ArrayMaskTool.Positions(maze.Width, maze.Height))
        {
            if (maze.GetTile(column, row) is { } tile)
                DrawTile(texture, tile, column * mazeTileWidth, row * mazeTileWidth, mazeTileWidth);
        }
    }

    public static void FillRectangle(Texture texture, int x, int y, int width, int height, Color color)
    {
        foreach (var (dx, dy) in ArrayMaskTool.Positions(width, height))
            texture.SetPixel(x + dx, y + dy, color);
    }

    /// <summary>Both ends included.</summary>
    public static void DrawLine(Texture texture, int x0, int y0, int x1, int y1, Color color)
    {
        // Counting along the longer axis leaves no holes: from (0, 0) to (4, 2) it takes 4 steps
        // and sets 5 pixels. At least 1, or a line that is a single point would divide by zero.
        int steps = Math.Max(1, Math.Max(Math.Abs(x1 - x0), Math.Abs(y1 - y0)));
        for (int step = 0; step <= steps; step++)
        {
            float share = (float)step / steps;
            texture.SetPixel(Maths.RoundToInt(Maths.Lerp(x0, x1, share)), Maths.RoundToInt(Maths.Lerp(y0, y1, share)), color);
        }
    }

    protected override void Started() => GenerateMaze();

    private static void DrawTile(Texture texture, MazeTile tile, int x, int y, int width)
    {
        // Alpha is set after the shading, so that the square is opaque whatever the tile's colour
        // brings along.
        FillRectangle(texture, x, y, width, width, (tile.IsCorridor ? tile.Color * CorridorShade : tile.Color) with { A = 1 });
        if (tile.IsRoom)
        {
            DrawLine(texture, x, y, x + width, y + width, Color.Blue);
            DrawLine(texture, x, y + width, x + width, y, Color.Blue);
        }

        // Strokes run from the middle to a side, and north is towards larger y. In a tile 32 wide,
        // north covers rows 16 to 31 and south rows 0 to 15.
        int half = width / 2;
        if (tile.OpenNorth)
            FillRectangle(texture, x + half, y + half, 1, half, Color.Green);
        if (tile.OpenEast)
            FillRectangle(texture, x + half, y + half, half, 1, Color.Green);
        if (tile.OpenSouth)
            FillRectangle(texture, x + half, y, 1, half, Color.Green);
        if (tile.OpenWest)
            FillRectangle(texture, x, y + half, half, 1, Color.Green);
    }
}
