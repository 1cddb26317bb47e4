/*
 * Holds what an outdoor stage is generated from and checks it in two rounds. The first runs the
 * rules shared with other stages and then those of the required parts. Only if that leaves no
 * fault does CheckAgreement compare values across parts. Lighting and the audio clips may be
 * missing and are not looked at here.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;
using ORV.StageGenerator.Modules.Vegetation;
using ORV.StageGenerator.Modules.Water;

namespace ORV.ResourceLinking;

/// <summary>One recipe for generated stages: the settings of each step, the arena and what is heard.</summary>
public class StageGeneratorSetting : StageSetting
{
    public string Type = "";
    public HeightMapModuleConfiguration HeightMapModuleConfiguration = null!;
    public TerrainMaterialModuleConfiguration TerrainMaterialModuleConfiguration = null!;
    public GameDesignModuleConfiguration GameDesignModuleConfiguration = null!;
    public SplatmapModuleConfiguration SplatmapModuleConfiguration = null!;
    public VegetationModuleConfiguration VegetationModuleConfiguration = null!;
    public WaterModuleConfiguration WaterModuleConfiguration = null!;
    public LightingModuleConfiguration? LightingModuleConfiguration;
    public AudioClip? AmbientAudioClip;

    /// <summary>In place of the scene's own.</summary>
    public AudioClip? MusicAudioClip;

    public override void Check(SettingCheck check)
    {
        base.Check(check);
        check.Part(HeightMapModuleConfiguration);
        check.Part(TerrainMaterialModuleConfiguration);
        check.Part(GameDesignModuleConfiguration);
        check.Part(SplatmapModuleConfiguration);
        check.Part(VegetationModuleConfiguration);
        check.Part(WaterModuleConfiguration);
        // Part records a missing configuration as a fault, so an empty list also means that
        // CheckAgreement can read the parts without testing for null.
        if (check.Faults.Count == 0)
            CheckAgreement(check);
    }

    private void CheckAgreement(SettingCheck check)
    {
        int vertices = GameDesignModuleConfiguration.VerticesPerCollisionPixel;
        int segments = HeightMapModuleConfiguration.SegmentsPerCollisionField;
        // Neither may be larger: 4 vertices against 5 segments are refused, and so are 5 against
        // 4.
        if (vertices != segments)
        {
            // This check stands at the recipe, so the path into the part is joined by hand.
            check.Refuse(
                $"{nameof(GameDesignModuleConfiguration)}.{nameof(GameDesignModuleConfiguration.VerticesPerCollisionPixel)}",
                vertices, $"the height map has {segments} segments for each pixel");
        }

        int layers = TerrainMaterialModuleConfiguration.Layers;
        // Counting stops at the first gap, which makes the count the index of the first missing
        // picture as well. With pictures at 0, 1 and 3 it is 2: ground of two layers passes, and
        // ground of three is refused for layer 2. Surplus pictures do no harm.
        int pictures = SplatmapModuleConfiguration.Atlas.Layers.TakeWhile(picture => picture.Exists()).Count();
        if (pictures < layers)
        {
            check.Refuse(
                $"{nameof(SplatmapModuleConfiguration)}.{nameof(SplatmapModuleConfiguration.Atlas)}",
                $"without a picture for layer {pictures}", $"the ground has {layers} layers");
        }
    }
}
