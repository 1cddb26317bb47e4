using static ORV.StageGenerator.Modules.CollisionTiles.CollisionTile;

namespace ORV.StageGenerator.Modules.CollisionTiles;

/// <summary>
/// The plan of a stage: where one can walk, and what each tile is worth as a place. A tile's index is x + y × XTiles.
/// </summary>
public sealed class CollisionTileMap(int xTiles, int yTiles)
{
    private readonly CollisionTile?[,] _tiles = new CollisionTile?[xTiles, yTiles];
    private readonly float[,] _tileValues = ArrayMaskTool.CreateMask(xTiles, yTiles, 1f);

    public static CollisionTile SolidTile => CollisionTileCollection.FullCollisionTile;

    public int XTiles { get; } = xTiles;

    public int YTiles { get; } = yTiles;

    public int StartTileIndex { get; set; }

    public int EndTileIndex { get; set; }

    public bool IsTileInBounds(int x, int y) => _tiles.Contains(x, y);

    public bool HasTile(int x, int y) => IsTileInBounds(x, y) && _tiles[x, y] is not null;

    /// <summary>Solid outside the map and wherever nothing was laid.</summary>
    public CollisionTile GetTile(int x, int y) => (IsTileInBounds(x, y) ? _tiles[x, y] : null) ?? SolidTile;

    public void SetTile(int x, int y, CollisionTile? tile)
    {
        if (!CanWrite(x, y))
            return;
        if (tile is null)
            LoggingService.LogError($"Error tile {x},{y} is null!");
        else
            _tiles[x, y] = tile;
    }

    public float GetTileValue(int x, int y) => IsTileInBounds(x, y) ? _tileValues[x, y] : 0;

    public void SetTileValue(int x, int y, float value)
    {
        if (CanWrite(x, y))
            _tileValues[x, y] = value;
    }

    public void ReduceTileValue(int x, int y, float value) => SetTileValue(x, y, GetTileValue(x, y) - value);

    /// <summary>The first cell, row by row from the south, that holds this very tile.</summary>
    public bool GetTileCoords(CollisionTile tile, out int resultX, out int resultY)
    {
        (resultX, resultY) = _tiles.Positions().FirstOrDefault(cell => GetTile(cell.X, cell.Y) == tile);
        return GetTile(resultX, resultY) == tile;
    }

    /// <summary>Everything outside the map is blocked.</summary>
    public bool IsCollision(int pixelX, int pixelY) => pixelX < 0 || pixelY < 0
        || GetTile(pixelX / TileWidth, pixelY / TileWidth).IsCollision(pixelX % TileWidth, pixelY % TileWidth);

    private bool CanWrite(int x, int y)
    {
        if (!IsTileInBounds(x, y))
            LoggingService.LogError($"Error tile {x},{y} is out of map bounds!");
        return IsTileInBounds(x, y);
    }
}
