/*
 * Generates a maze and from it a tile map, and lays the map out on a canvas with one image per
 * tile. CreatePreview runs on start and may be called again; it replaces both the map and the
 * images that GetPreview and AssignColorToTileGroup reach. CreateIndoorMesh builds rooms from the
 * map now held, and does nothing while there is none.
 */
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Indoor;
using ORV.StageGenerator.Modules.Maze;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>Shows a designer a new layout tile by tile, each with its value, and can build its indoor rooms.</summary>
public sealed class CollisionTilePreview : Component
{
    private const int Pitch = 50;

    public Canvas canvas = null!;

    /// <summary>With a text among its children.</summary>
    public Image tilePreviewPrefab = null!;

    public MazeModuleConfiguration MazeConfiguration = null!;
    public CollisionTileModuleConfiguration Configuration = null!;
    public IndoorMeshModuleConfiguration? IndoorConfiguration;
    public IndoorMap? IndoorMap;

    /// <summary>Only for the indoor rooms: a preview takes the random generator as it finds it.</summary>
    public int Seed = -1;

    [Transient] public CollisionTileMap? map;

    private Image?[] _previewObjects = [];

    public static void DestroyChildren(Transform parent)
    {
        // Counts down, so that the indices still to come hold even if a destroyed child leaves the
        // list at once.
        for (int child = parent.ChildCount - 1; child >= 0; child--)
            parent.GetChild(child).GameObject.Destroy();
    }

    public void CreatePreview()
    {
        // Clears everything under the canvas, so nothing else can be kept there.
        DestroyChildren(canvas.Transform);
        CollisionTileModule.PrepareTileCollection(Configuration.CollisionTileCollection);
        var maze = new MazeModule().Generate(RandomStream.Shared.State, MazeConfiguration);
        map = new CollisionTileModule().Generate(RandomStream.Shared.State, maze, Configuration);
        _previewObjects = map is { } tiles
            ? [.. ArrayMaskTool.Positions(tiles.XTiles, tiles.YTiles).Select(cell => Show(tiles, cell.X, cell.Y))]
            : [];
    }

    /// <summary>
    /// Throws for an index outside the current map, and for any index while there is no map.
    /// </summary>
    public Image? GetPreview(int tileIndex) => _previewObjects[tileIndex];

    public void AssignColorToTileGroup(Color color, IEnumerable<int> tileGroup)
    {
        foreach (int index in tileGroup)
            GetPreview(index)?.Color = color;
    }

    public void CreateIndoorMesh()
    {
        if (!IndoorMap.Exists() || !IndoorConfiguration.Exists() || map is null)
            return;
        DestroyChildren(IndoorMap.Transform);
        // Seeded just before use, so that earlier draws do not affect the rooms. The shared stream
        // is left changed for whoever draws next.
        RandomStream.Shared.Seed(Seed);
        new IndoorMeshModule().Generate(RandomStream.Shared.State, IndoorMap, map, IndoorConfiguration);
        IndoorMap.Transform.SetParent(Transform);
    }

    protected override void Started() => CreatePreview();

    private Image Show(CollisionTileMap tiles, int x, int y)
    {
        var (tile, index) = (tiles.GetTile(x, y), x + y * tiles.XTiles);
        var preview = tilePreviewPrefab.Instantiate(canvas.Transform);
        // With 10 rows, tile (0, 0) gets the offset (25, -475) and tile (0, 9) gets (25, -25), so
        // the last row lies nearest the anchor.
        preview.RequireComponent<RectTransform>().Offset = new Vector2(x + 0.5f, y + 0.5f - tiles.YTiles) * Pitch;
        // A tile without a texture turns black and returns early, so it gets neither a value nor
        // the start or end colour.
        if (!tile.texture.Exists())
        {
            preview.Color = Color.Black;
            return preview;
        }

        preview.ShowTile(tile);
        preview.Color = index == tiles.StartTileIndex ? Color.Green : index == tiles.EndTileIndex ? Color.Red : preview.Color;
        if (preview.GetComponentInChildren<Text>() is { } label)
            (label.Value, label.IsEnabled) = ($"{tiles.GetTileValue(x, y)}", true);
        return preview;
    }
}
