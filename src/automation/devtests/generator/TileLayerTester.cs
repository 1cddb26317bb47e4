/*
 * Draws the coloured marker pixels of a collision tile map as upright lines on a terrain.
 * CreateTileLayerTester supplies terrain, map and scale; from then on Update walks over all tiles
 * in each frame, DrawTile turns pixel indices into map coordinates, and DrawPixel turns those into
 * a place in the world. The repetition is needed because DebugLines shows a line for one frame
 * only.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.GameDesign;

namespace ORVTest;

/// <summary>Stands a coloured line on every marker pixel of a stage's tiles.</summary>
public sealed class TileLayerTester : Component
{
    private const float MarkerHeight = 5;

    [Transient] public CollisionTileMap? CollisionTileMap;
    public int VertsPerColPixel = 3;
    [Transient] public ICustomTerrain? Terrain;

    /// <summary>In vertices of the terrain.</summary>
    public float CollisionMapXOffset;
    public float CollisionMapYOffset;

    public static TileLayerTester CreateTileLayerTester(
        GameObject parent, ICustomTerrain terrain, CollisionTileMap map, int vertsPerColPixel, float xOffset, float yOffset)
    {
        // A tester already on the parent is reused and its values replaced, so repeated calls do
        // not stack up several sets of lines.
        var tester = parent.GetComponent<TileLayerTester>() ?? parent.AddComponent<TileLayerTester>();
        (tester.Terrain, tester.CollisionTileMap, tester.VertsPerColPixel) = (terrain, map, vertsPerColPixel);
        (tester.CollisionMapXOffset, tester.CollisionMapYOffset) = (xOffset, yOffset);
        return tester;
    }

    public void DrawPixel(int x, int z, Color color)
    {
        var offset = new Vector3(CollisionMapXOffset, 0, CollisionMapYOffset);
        // Pixels become vertices, the offset is added in vertices, and only then is the sum scaled
        // to the world. Pixel 4 with 3 vertices per pixel, offset 2 and scale 0.5 gives (12 + 2) *
        // 0.5 = 7.
        var foot = (new Vector3(x, 0, z) * VertsPerColPixel + offset) * Terrain!.ScaleXz;
        // The height is looked up at the finished x and z, so the line stands on the ground at its
        // own foot.
        foot.Y = Terrain.GetWorldYForWorldCoordinates(foot.X, foot.Z);
        DebugLines.Draw(this, foot, foot + Vector3.UnitY * MarkerHeight, color);
    }

    protected override void Update()
    {
        // Without a map the bound is null, the comparison is false and nothing is drawn.
        for (int y = 0; y < CollisionTileMap?.YTiles; y++)
        {
            for (int x = 0; x < CollisionTileMap.XTiles; x++)
                DrawTile(x, y);
        }
    }

    private void DrawTile(int x, int y)
    {
        const int width = CollisionTile.TileWidth;
        foreach (var (layer, pixels) in CollisionTileMap!.GetTile(x, y).GetColoredPixelsList() ?? [])
        {
            // Pixels are numbered row by row within a tile: if a tile were 10 wide, pixel 23 would
            // be column 3 of row 2, and in the tile at x = 1, y = 0 it would be drawn at 13, 2.
            // The width also serves as the step from one row of tiles to the next, so tiles are
            // taken as square.
            foreach (int pixel in pixels)
                DrawPixel(width * x + pixel % width, width * y + pixel / width, TileLayerTypeExtension.ColorByLayer(layer));
        }
    }
}
