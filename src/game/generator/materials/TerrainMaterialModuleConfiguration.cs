using static ORV.StageGenerator.Modules.Splatmap.SplatmapModule;

namespace ORV.StageGenerator.Modules.TerrainMaterial;

/// <summary>Which ground shows at which height and slope.</summary>
public sealed class TerrainMaterialModuleConfiguration : Asset, ICheckedSetting
{
    /// <summary>The plain ground and four more.</summary>
    public const int MaxLayers = 5;

    /// <summary>The width, in cells, of the waves in the borders between layers.</summary>
    public float NoiseResolution = 15;

    /// <summary>The metres of height that those waves span; 0 for none.</summary>
    public float NoiseHeightChange = 0.1f;

    /// <summary>The rules of layers 1 to 4. Layer 0 gets what they leave.</summary>
    public List<SplatMapTextureConfiguration> TerrainTextures = [];

    public WayPatches Patches = new();

    public int Layers => Math.Min(MaxLayers, TerrainTextures.Count + 1);

    public void Check(SettingCheck check)
    {
        if (NoiseHeightChange > 0)
            check.Positive(NoiseResolution);
        check.Each(TerrainTextures);
        Patches.Check(check);
    }
}
