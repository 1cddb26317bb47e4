using static ORV.StageGenerator.Modules.HeightMap.HeightMapModule;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>The relief of a kind of stage. Heights count in segments, except where a field says metres.</summary>
public sealed class HeightMapModuleConfiguration : Asset, ICheckedSetting
{
    /// <summary>Quads along the side of one mesh; the field is a whole number of them.</summary>
    public int TerrainPatchResolution = 32;

    /// <summary>Metres from one vertex to the next.</summary>
    public float SegmentLength = 0.5f;

    /// <summary>The height that is stored as 1.</summary>
    public float MaxHeight;

    /// <summary>Metres above the field's zero.</summary>
    public float WaterPlaneHeight;

    public List<HeightMapGenerationStep?> GenerationSteps = [];

    /// <summary>Half of it is added, from west (0) to east (1).</summary>
    public Curve XAxisOverallHeight = new();

    /// <summary>Half of it is added, from south (0) to north (1).</summary>
    public Curve ZAxisOverallHeight = new();

    /// <summary>Vertices along a pixel of a tile.</summary>
    public int SegmentsPerCollisionField;

    public float CollisionHeight = 1;
    public HeightMapGenerationStepOperation CollisionOperation;
    public float CollisionOperationValue;
    public int SmoothOnlyWalkableRounds;
    public int SmoothNotWalkableRounds;
    public int SmoothWalkableRounds;
    public bool GenerateMountains = true;
    public float MountainHeight = 3;

    /// <summary>Mountains rise from blocked ground that is as high as this and <see cref="WaterPlaneHeight"/> together.</summary>
    public float MountainMinimumHeight = 6;

    /// <summary>Metres by which the land behind the ways rises at most, in walls that face the camera.</summary>
    public float TerraceHeight;

    public int ErosionRounds;
    public bool ApplyMinimumHeight;

    /// <summary>Metres; a negative depth keeps the ways above the water.</summary>
    public float MaximumWalkableWaterDepth;

    /// <summary>Noise for the ground that was lifted; its operation does not matter.</summary>
    public HeightMapGenerationStep? MinimumHeightOperation;

    public bool ApplyDeepOcean;

    /// <summary>Blocked ground that is no higher than this sinks to <see cref="DeepOceanHeightModifier"/>.</summary>
    public float DeepOceanDepth;

    public float DeepOceanHeightModifier;
    public HeightMapPatch.TriangulationStrategy Triangulation;

    public void Check(SettingCheck check)
    {
        check.AtLeast(TerrainPatchResolution, 1);
        check.Positive(SegmentLength);
        check.Positive(MaxHeight);
        check.AtLeast(SegmentsPerCollisionField, 1);
        check.AtLeast(SmoothOnlyWalkableRounds, 0);
        check.AtLeast(SmoothNotWalkableRounds, 0);
        check.AtLeast(SmoothWalkableRounds, 0);
        check.AtLeast(ErosionRounds, 0);
        check.Each(GenerationSteps);
    }
}
