using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator;

/// <summary>The bare ground of an outdoor stage: all of the generator that is calculation.</summary>
public sealed record StageGround(StagePlan Plan, HeightMap HeightMap, TerrainMaterialData Material, SplatmapData Splatmap)
{
    /// <summary>Every step starts from the same random state, so none depends on what another has drawn.</summary>
    /// <param name="furnish">Called before the paint is final, since what it places may level and paint the ground.</param>
    /// <exception cref="InvalidSettingException">The setting was refused.</exception>
    public static StageGround Generate(
        RandomState randomState, StageGeneratorSetting setting,
        Action<CollisionTileMap, HeightMap, TerrainMaterialData>? furnish = null)
    {
        var plan = StagePlan.Generate(randomState, setting);
        var heightMap = new HeightMapModule().Generate(randomState, plan.Tiles, setting.HeightMapModuleConfiguration);
        int vertices = heightMap.heightMapResolution;
        var material = new TerrainMaterialModule().Generate(
            randomState, heightMap, vertices - 1, setting.TerrainMaterialModuleConfiguration);
        furnish?.Invoke(plan.Tiles, heightMap, material);
        var splatmap = new SplatmapModule().Generate(randomState, material, vertices, setting.SplatmapModuleConfiguration);
        heightMap.SetSplatmapData(splatmap);
        return new StageGround(plan, heightMap, material, splatmap);
    }
}
