/*
 * Generates a run of consecutive seeds and lays their pictures out in a grid on one sheet. Draw
 * has DrawStage make each picture and pastes it into its cell. DrawStage colours the ground pixel
 * by pixel, then adds the markers and the maze on top. View converts between places in the square
 * picture and pixels of the tile map, in both directions, so ground, outline and markers line up.
 */
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.Maze;
using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;

namespace ORV.StageGenerator;

/// <summary>One picture of many seeds of a setting from above, in reading order, for a designer to judge at a glance.</summary>
public static class StageSheet
{
    public const int Seeds = 24;

    private const int Columns = 6;
    private const int CellSide = 400;
    private const int Gap = 6;
    private const int MazeTileWidth = 8;

    private static readonly Color Paper = Color.Parse("#12323D");
    private static readonly Color Floor = Color.Parse("#C9D1D3");
    private static readonly Color Wall = Color.Parse("#3B4650");

    /// <summary>
    /// Each cell shows the ground with its ways outlined, start in green, exit in red, and its maze in a corner.
    /// </summary>
    public static Texture Draw(StageSetting setting, int firstSeed)
    {
        const int Pitch = CellSide + Gap;
        // Seeds has to be a multiple of Columns: the division drops a part row, whose cells would
        // then land below the sheet.
        const int Rows = Seeds / Columns;
        var sheet = new Texture(Columns * Pitch + Gap, Rows * Pitch + Gap);
        sheet.Pixels.Fill(Paper);
        for (int cell = 0; cell < Seeds; cell++)
        {
            var picture = DrawStage(setting, firstSeed + cell, CellSide);
            // Rows are counted from the bottom, so they are turned round to put the first seed at
            // the top. Cell 7 is in column 1 of the second row: left 6 + 406 = 412, bottom 6 + 2 *
            // 406 = 818.
            Paste(picture, sheet, Gap + cell % Columns * Pitch, Gap + (Rows - 1 - cell / Columns) * Pitch);
        }
        return sheet;
    }

    public static Texture DrawStage(StageSetting setting, int seed, int side)
    {
        var state = new RandomStream(seed).State;
        var ground = setting is StageGeneratorSetting outdoors ? StageGround.Generate(state, outdoors) : null;
        // Ground brings the plan it was built on, and that one must be used for outline and
        // markers to fit it. Other settings have a plan only.
        var plan = ground?.Plan ?? StagePlan.Generate(state, setting);
        var view = new View(plan.Tiles, side);

        var picture = new Texture(side, side);
        var painter = ground is null ? null : new GroundPainter(ground);
        foreach (var (x, y) in ArrayMaskTool.Positions(side, side))
        {
            // Without a painter the left side is null, and the plain wall and floor colours step
            // in.
            var color = painter?.ColorAt(view.ShareOf(x), view.ShareOf(y)) ?? (view.IsBlocked(x, y) ? Wall : Floor);
            picture.SetPixel(x, y, view.IsOutline(x, y) ? Color.Lerp(color, Color.Black, 0.55f) : color);
        }

        // Has to follow the loop above, which sets every pixel. The maze comes last and covers
        // whatever lies in the lower left corner.
        DrawMarkers(picture, view, plan.Tiles);
        Paste(MazeRenderer.GenerateMazeTexture(plan.Maze, MazeTileWidth), picture, 0, 0);
        return picture;
    }

    private static void DrawMarkers(Texture picture, View view, CollisionTileMap tiles)
    {
        foreach (var (x, y) in ArrayMaskTool.Positions(tiles.XTiles, tiles.YTiles))
        {
            foreach (var (layer, pixels) in tiles.GetTile(x, y).GetColoredPixelsList() ?? [])
                pixels.ForEach(pixel => DrawDot(x + y * tiles.XTiles, pixel, 2, TileLayerTypeExtension.ColorByLayer(layer)));
        }

        // Index of the pixel in the middle of a tile, for an even width: with 10 it is 55, which
        // is row 5, column 5.
        const int Middle = TileWidth * (TileWidth + 1) / 2;
        foreach (var (tile, color) in new[] { (tiles.StartTileIndex, Color.Green), (tiles.EndTileIndex, Color.Red) })
        {
            // The black square is 2 pixels wider on each side and must come first, to remain as a
            // rim.
            DrawDot(tile, Middle, 14, Color.Black);
            DrawDot(tile, Middle, 10, color);
        }

        void DrawDot(int tile, int pixel, int size, Color color)
        {
            // Both indices count row by row: the remainder gives the column, the quotient the row.
            var (x, y) = view.PlaceOf(
                tile % tiles.XTiles * TileWidth + pixel % TileWidth, tile / tiles.XTiles * TileWidth + pixel / TileWidth);
            MazeRenderer.FillRectangle(picture, x - size / 2, y - size / 2, size, size, color);
        }
    }

    private static void Paste(Texture picture, Texture target, int left, int bottom)
    {
        foreach (var (x, y) in ArrayMaskTool.Positions(picture.Width, picture.Height))
            target.SetPixel(left + x, bottom + y, picture.GetPixel(x, y));
    }

    /// <summary>A square picture with the tile map in its middle, as the map lies in its height field.</summary>
    private readonly struct View(CollisionTileMap tiles, int side)
    {
        /// <summary>
        /// The longer side of the map, in tile pixels, fills the picture; the shorter one gets a
        /// margin at both ends.
        /// </summary>
        private readonly float _pixels = Math.Max(tiles.XTiles, tiles.YTiles) * TileWidth;

        public float ShareOf(int place) => (place + 0.5f) / side;

        public bool IsBlocked(int x, int y) => tiles.IsCollision(PixelOf(x, tiles.XTiles), PixelOf(y, tiles.YTiles));

        /// <summary>
        /// A blocked place with at least one open neighbour. At the picture's edge this asks for
        /// places just outside it, so IsCollision has to answer beyond the map too.
        /// </summary>
        public bool IsOutline(int x, int y) =>
            IsBlocked(x, y) && !(IsBlocked(x - 1, y) && IsBlocked(x + 1, y) && IsBlocked(x, y - 1) && IsBlocked(x, y + 1));

        /// <summary>
        /// The reverse of PixelOf, from the centre of a map pixel. If the map is 40 by 20 pixels
        /// and the side 400, pixel (0, 0) has a margin of 10 in y only and lands at (5, 105).
        /// </summary>
        public (int X, int Y) PlaceOf(int pixelX, int pixelY) =>
            ((int)((pixelX + 0.5f + Margin(tiles.XTiles)) / _pixels * side),
                (int)((pixelY + 0.5f + Margin(tiles.YTiles)) / _pixels * side));

        /// <summary>
        /// Rounds down, as a cast would pull -0.4 in the margin to 0 and so into the map.
        /// </summary>
        private int PixelOf(int place, int tileCount) => Maths.FloorToInt(ShareOf(place) * _pixels - Margin(tileCount));

        private float Margin(int tileCount) => (_pixels - tileCount * TileWidth) / 2;
    }
}
