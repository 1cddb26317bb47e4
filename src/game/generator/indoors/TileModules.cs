using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator;

/// <summary>Builds the floor and walls of one indoor tile or room from its picture, a metre for a pixel.</summary>
/// <remarks>Its object stands in the middle of the picture's south-western tile.</remarks>
public class TileModules : Component
{
    public ModuleKit Kit = null!;
    public Texture Picture = null!;

    /// <summary>The pixels of a sheet that are this tile; without any, the whole picture.</summary>
    public Rect Area;

    protected override void Created()
    {
        var area = Area.Width > 0 ? Area : new Rect(Vector2.Zero, Picture.Size);
        bool[,] open = new bool[(int)area.Width, (int)area.Height];
        foreach (var (x, y) in open.Positions())
            open[x, y] = Picture.GetPixel((int)area.X + x, (int)area.Y + y) != Color.Black;
        Kit.Lay(Transform, open, cellSize: 1, corner: new Vector2(-CollisionTile.TileWidth / 2));
    }
}
