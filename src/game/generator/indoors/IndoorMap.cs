/*
 * Answers questions about the ground of an indoor stage: its size from the tile map, its height
 * from a raycast, and a slope that is 0 everywhere. ScaleXz turns pixels into metres, so
 * IndoorMeshModule sets it before laying the pieces.
 */
using ORV.Game.Pathfinding;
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
            // Without a tile map the side is 0. With 3 by 5 tiles both sides are five tiles long.
            int tiles = CollisionTileMap is { } map ? Math.Max(map.XTiles, map.YTiles) : 0;
            return new Vector3(tiles * CollisionTile.TileWidth * ScaleXz) with { Y = 1 };
        }
    }

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) => GetRaycastedWorldHeight(worldX, worldZ);

    public IEnumerable<(int X, int Y)> PixelsUnder(PathfindingCollider thing)
    {
        var box = thing.Bounds.Transformed(thing.Transform.LocalToWorld);
        // With a ScaleXz of 0.5, a box from x 1.2 to 2.1 covers pixels 2 to 4. Nothing is clipped
        // to the map's edges.
        var (left, bottom) = ((int)(box.Min.X / ScaleXz), (int)(box.Min.Z / ScaleXz));
        return ArrayMaskTool.Positions((int)(box.Max.X / ScaleXz) - left + 1, (int)(box.Max.Z / ScaleXz) - bottom + 1)
            .Select(step => (left + step.X, bottom + step.Y));
    }

    public float GetSteepness(float x01, float z01) => 0;

    public float GetRaycastedWorldHeight(float worldX, float worldZ) => HeightMap.RaycastTerrainLayer(worldX, worldZ);
}
