using static ORV.StageGenerator.Modules.Vegetation.VegetationGenerator;

namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>The plants and rocks of a landscape, and how thickly they stand.</summary>
public sealed class VegetationModuleConfiguration : Asset, ICheckedSetting
{
    /// <summary>Cells of the ground's material along one cell of vegetation.</summary>
    public int MaterialMapResolutionDivisor = 4;

    public Vector2 ChunkSize = new(16);

    /// <summary>Picked from evenly; name one twice to see more of it.</summary>
    public List<GeneratorPrefab> Prefabs = [];

    /// <summary>For the rim of blocked ground, which is planted first.</summary>
    public List<GeneratorPrefab> BlockingPrefabs = [];

    /// <summary>For the last cells of a way before its edge, which are lined after all else.</summary>
    public List<GeneratorPrefab> LiningPrefabs = [];

    /// <summary>For where two grounds meet on a way, so that the border looks grown and not drawn.</summary>
    public List<GeneratorPrefab> SeamPrefabs = [];

    /// <summary>Single tall plants for the isles and headlands amid wide ways, which come before the rims.</summary>
    public List<GeneratorPrefab> AccentPrefabs = [];

    /// <summary>For what the last tide has left along the water.</summary>
    public List<GeneratorPrefab> TidelinePrefabs = [];

    /// <summary>Rocks for the steep faces of terraces, which come before all else.</summary>
    public List<GeneratorPrefab> WallPrefabs = [];

    public string VegetationLayerName = "Vegetation";

    /// <summary>The share of blocked cells that is covered.</summary>
    public float CollisionVegetationChance = 0.25f;

    public float WalkableVegetationChance = 0.1f;

    /// <summary>If it is set, it holds under water in place of the other two.</summary>
    public float? WaterVegetationChance;

    /// <summary>If it is set, it holds on the patches that wind over the ways.</summary>
    public float? PatchVegetationChance;

    /// <summary>Things for each cell of the rim, however many cells each of them covers.</summary>
    public float BlockableVegetationChance = 0.5f;

    /// <summary>Things for each cell along the edge of a way.</summary>
    public float LiningChance;

    /// <summary>Things for each cell along such a border.</summary>
    public float SeamChance;

    /// <summary>Things for each cell of those isles.</summary>
    public float AccentChance;

    /// <summary>Things for each cell of that line.</summary>
    public float TidelineChance;

    /// <summary>Things for each cell of those faces.</summary>
    public float WallChance;

    public int VerticesPerCollisionPixel;

    /// <summary>Cells from the nearest way beyond which nobody sees the ground, and nothing is planted; 0 for no limit.</summary>
    public int Reach;

    /// <summary>The same towards the camera, which looks north-east and sees less there; 0 if it may look elsewhere.</summary>
    public int ReachToCamera;

    public PlantVariation Variation = new();

    public void Check(SettingCheck check)
    {
        check.AtLeast(MaterialMapResolutionDivisor, 1);
        check.AtLeast(VerticesPerCollisionPixel, 1);
        check.Positive(MathF.Min(ChunkSize.X, ChunkSize.Y), nameof(ChunkSize));
        if (Layers.IndexOf(VegetationLayerName) < 0)
            check.Refuse(nameof(VegetationLayerName), VegetationLayerName, "there is no such layer");
    }
}
