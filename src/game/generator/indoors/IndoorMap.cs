using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.HeightMap;

namespace ORV.StageGenerator;

/// <summary>The ground of a generated indoor stage: the floors and walls below its object.</summary>
public class IndoorMap : Component, ICustomTerrain
{
    public string LayerMaskName = "Terrain";

    /// <summary>Metres along a pixel of a tile.</summary>
    public float ScaleXz { get; set; } = 1;

    public float ScaleY { get; set; } = 1;

    [Transient]
    public CollisionTileMap? CollisionTileMap { get; set; }

    /// <summary>Square, like every stage.</summary>
    public Vector3 Size
    {
        get
        {
            int tiles = CollisionTileMap is { } map ? Math.Max(map.XTiles, map.YTiles) : 0;
            return new Vector3(tiles * CollisionTile.TileWidth * ScaleXz) with { Y = 1 };
        }
    }

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) => GetRaycastedWorldHeight(worldX, worldZ);

    public float GetSteepness(float x01, float z01) => 0;

    public float GetRaycastedWorldHeight(float worldX, float worldZ) => HeightMap.RaycastTerrainLayer(worldX, worldZ);
}
