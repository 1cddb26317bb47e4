using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;

namespace ORV.StoryStage;

/// <summary>The ground of a hand-made indoor stage: whatever floor lies on the terrain layer.</summary>
public sealed class MeshTerrain : ICustomTerrain
{
    public Vector3 Size { get; set; }

    public float ScaleXz { get; set; }

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) => GetRaycastedWorldHeight(worldX, worldZ);

    public float GetSteepness(float x01, float z01) => 0;

    public float GetRaycastedWorldHeight(float worldX, float worldZ) => HeightMap.RaycastTerrainLayer(worldX, worldZ);
}
