using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator;

/// <summary>The bare ground of an outdoor stage: all of the generator that is calculation.</summary>
/// <remarks>Every step starts from the same random state, so none depends on what another has drawn.</remarks>
public sealed record StageGround(StagePlan Plan, HeightMap HeightMap, TerrainMaterialData Material)
{
    public SplatmapData Splatmap =>
        HeightMap.GetSplatmapData() ?? throw new InvalidOperationException("This ground has not been painted yet.");

    /// <summary>The finished ground of a stage in which nothing has been placed.</summary>
    /// <exception cref="InvalidSettingException">The setting was refused.</exception>
    public static StageGround Generate(RandomState randomState, StageGeneratorSetting setting)
    {
        var ground = Shape(randomState, setting, StagePlan.Generate(randomState, setting));
        ground.Paint(randomState, setting);
        return ground;
    }

    public static StageGround Shape(RandomState randomState, StageGeneratorSetting setting, StagePlan plan)
    {
        var heightMap = new HeightMapModule().Generate(randomState, plan.Tiles, setting.HeightMapModuleConfiguration);
        var blocked = HeightMapModule.CreateCollisionMask(plan.Tiles, setting.HeightMapModuleConfiguration);
        Banks.Shape(heightMap, blocked);
        var material = new TerrainMaterialModule().Generate(
            randomState, heightMap, heightMap.heightMapResolution - 1, setting.TerrainMaterialModuleConfiguration);
        setting.TerrainMaterialModuleConfiguration.Patches.Paint(material.GetMaterialWeights(), heightMap, blocked);
        return new StageGround(plan, heightMap, material);
    }

    /// <summary>Comes after all that may level and paint the ground on which it is placed.</summary>
    public void Paint(RandomState randomState, StageGeneratorSetting setting) =>
        HeightMap.SetSplatmapData(new SplatmapModule().Generate(
            randomState, Material, HeightMap.heightMapResolution, setting.SplatmapModuleConfiguration));
}
