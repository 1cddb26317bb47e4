using Com.Quillmoor.Core.AssetProviderService;

namespace ORV.Common.Views.IslandMap;

/// <summary>Streams the island's picture: a grid of squares just larger than the view moves along under the camera.</summary>
/// <remarks>Tile (i, j) covers world x from i to i + 1 and z from j to j + 1.</remarks>
public class CameraImageFiller : Component
{
    public const string AssetProviderKey = "CameraImageFiller";
    public const string DetailLevel1SubFolder = "mip1/";

    // No zoom level shows more than two tiles from bottom to top, and these lie across three.
    private const int TilesInView = 2;

    public CameraDragger CameraDragger = null!;
    public GameObject SegmentPrefab = null!;
    public string TargetImagePath = "";
    public string TargetImageNamePrefix = "";

    /// <summary>Of the fine set; the coarse one has half as many each way.</summary>
    public int TileAmountX;
    public int TileAmountY;

    private AssetProviderService _assetProviderService = null!;
    private InstantiationService _instantiationService = null!;
    private bool _initialized;
    private int _detailLevel;
    private (int X, int Y) _bottomLeftTile;
    private MeshRenderer[,] _segments = new MeshRenderer[0, 0];
    private Texture?[,] _segmentTextures = new Texture?[0, 0];

    private int Columns => _segments.GetLength(0);

    private int Rows => _segments.GetLength(1);

    [Inject]
    public void AfterInject(AssetProviderService assetProviderService, InstantiationService instantiationService)
    {
        _assetProviderService = assetProviderService;
        _instantiationService = instantiationService;
    }

    public void Initialize()
    {
        _initialized = true;
        UpdateVisibleImage();
    }

    /// <summary>Follows the camera; there is work only when it has crossed into another tile or zoom level.</summary>
    public void UpdateVisibleImage()
    {
        if (!_initialized)
            return;

        var camera = CameraDragger.Camera;
        int columns = Math.Max(Columns, Maths.CeilToInt(camera.Aspect * TilesInView) + 1);

        // With the view in the middle of the grid, most tiles are asked for some frames before they are seen.
        var corner = camera.Transform.Position.XZ - new Vector2(columns - 1, TilesInView) / 2;
        var bottomLeft = (X: Maths.FloorToInt(corner.X), Y: Maths.FloorToInt(corner.Y));
        int level = CameraDragger.GetZoomLevel();
        if (columns == Columns && level == _detailLevel && bottomLeft == _bottomLeftTile)
            return;

        if (columns > Columns)
            BuildGrid(columns, TilesInView + 1);
        else if (level != _detailLevel)
            UnloadAllVisibleTilesNow();
        else
            ShiftLoadedTextures(bottomLeft.X - _bottomLeftTile.X, bottomLeft.Y - _bottomLeftTile.Y);

        _detailLevel = level;
        _bottomLeftTile = bottomLeft;
        UpdateVisibleTiles();
    }

    /// <summary>The tile in a cell of the grid; none outside of it.</summary>
    public Texture? GetVisibleTileTexture(int x, int y) => IsInGrid(x, y) ? _segmentTextures[x, y] : null;

    public void UnloadAllVisibleTilesNow() => TakeAllTiles().ForEach(UnLoadTexture);

    /// <summary>Ends the streaming, for the map is being left.</summary>
    public IEnumerator<Wait> UnloadAllVisibleTiles()
    {
        _initialized = false;
        yield return Wait.For(_assetProviderService.UnloadResourcesAsync(AssetProviderKey, TakeAllTiles()));
    }

    private void BuildGrid(int columns, int rows)
    {
        UnloadAllVisibleTilesNow();
        foreach (var segment in _segments)
            _instantiationService.DestroyInstance(segment.GameObject);

        _segments = new MeshRenderer[columns, rows];
        _segmentTextures = new Texture?[columns, rows];
        for (int y = 0; y < rows; y++)
        {
            for (int x = 0; x < columns; x++)
            {
                var segment = _instantiationService.InstantiatePrefabAsChild(SegmentPrefab, GameObject);
                _segments[x, y] = segment.RequireComponent<MeshRenderer>();
            }
        }
    }

    /// <summary>Works in place, and so walks in the direction that reads each cell before it is overwritten.</summary>
    private void ShiftLoadedTextures(int dx, int dy)
    {
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                int x = dx >= 0 ? column : Columns - 1 - column;
                int y = dy >= 0 ? row : Rows - 1 - row;
                if (!IsInGrid(x - dx, y - dy))
                    UnLoadTexture(_segmentTextures[x, y]);
                _segmentTextures[x, y] = GetVisibleTileTexture(x + dx, y + dy);
            }
        }
    }

    private void UpdateVisibleTiles()
    {
        for (int y = 0; y < Rows; y++)
        {
            for (int x = 0; x < Columns; x++)
            {
                var (i, j) = (_bottomLeftTile.X + x, _bottomLeftTile.Y + y);
                _segmentTextures[x, y] = _segmentTextures[x, y].OrNull() ?? LoadTargetTextureTile(i, j);
                _segments[x, y].Transform.Position = new Vector3(i + 0.5f, 0, j + 0.5f);
                Show(_segments[x, y], _segmentTextures[x, y]);
            }
        }
    }

    private static void Show(MeshRenderer segment, Texture? tile)
    {
        segment.OwnMaterial.MainTexture = tile;
        segment.IsEnabled = tile.Exists();
    }

    private Texture? LoadTargetTextureTile(int i, int j)
    {
        int tilesInOne = _detailLevel == 0 ? 1 : 2;
        if (i < 0 || j < 0 || i * tilesInOne >= TileAmountX || j * tilesInOne >= TileAmountY)
            return null;

        string folder = _detailLevel == 0 ? TargetImagePath : TargetImagePath + DetailLevel1SubFolder;
        string path = $"{folder}{TargetImageNamePrefix}_{i}_{j}";
        var tile = _assetProviderService.GetResource<Texture>(AssetProviderKey, path)
            ?? World.Resources.PlaceholderFor<Texture>(path);
        if (tile.Exists())
            World.Rendering.Prepare(tile);
        return tile;
    }

    private void UnLoadTexture(Texture? tile)
    {
        if (tile.Exists())
            _assetProviderService.UnloadResourceNow(AssetProviderKey, tile);
    }

    private List<Texture> TakeAllTiles()
    {
        List<Texture> tiles = [.. _segmentTextures.OfType<Texture>()];
        Array.Clear(_segmentTextures);
        foreach (var segment in _segments)
            Show(segment, null);
        return tiles;
    }

    private bool IsInGrid(int x, int y) => (uint)x < Columns && (uint)y < Rows;
}
