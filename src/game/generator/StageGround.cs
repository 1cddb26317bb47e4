using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator;

/// <summary>The bare ground of an outdoor stage: all of the generator that is calculation.</summary>
/// <remarks>Every step starts from the same random state, so none depends on what another has drawn.</remarks>
/// <param name="Blocked">One for each vertex.</param>
/// <param name="Site">Of the stage's wonder, if it has one and there is room.</param>
public sealed record StageGround(
    StagePlan Plan, HeightMap HeightMap, TerrainMaterialData Material, bool[,] Blocked, WonderSite? Site)
{
    public SplatmapData Splatmap =>
        HeightMap.GetSplatmapData() ?? throw new InvalidOperationException("This ground has not been painted yet.");

    /// <summary>The finished ground of a stage in which nothing has been placed.</summary>
    /// <exception cref="InvalidSettingException">The setting was refused.</exception>
    public static StageGround Generate(RandomState randomState, StageGeneratorSetting setting)
    {
        var ground = Shape(randomState, setting);
        ground.LayPatches(randomState, setting);
        ground.Paint(randomState, setting);
        return ground;
    }

    /// <summary>The ground on which things are placed.</summary>
    /// <exception cref="InvalidSettingException">The setting was refused.</exception>
    public static StageGround Shape(RandomState randomState, StageGeneratorSetting setting)
    {
        var plan = StagePlan.Generate(randomState, setting);
        var site = setting.GameDesignModuleConfiguration.Wonder is { } wonder ? WonderSite.Clear(plan.Tiles, wonder) : null;
        var heightMap = new HeightMapModule().Generate(randomState, plan.Tiles, setting.HeightMapModuleConfiguration);
        bool[,] blocked = HeightMapModule.CreateCollisionMask(plan.Tiles, setting.HeightMapModuleConfiguration);
        RandomStream.Shared.State = randomState;
        Banks.Shape(heightMap, blocked, setting.HeightMapModuleConfiguration.TerraceHeight);
        var material = new TerrainMaterialModule().Generate(
            randomState, heightMap, heightMap.heightMapResolution - 1, setting.TerrainMaterialModuleConfiguration);
        RandomStream.Shared.State = randomState;
        Plateaus.Raise(heightMap, site?.FindGround(heightMap, plan.Tiles));
        site?.Close(plan.Tiles);
        return new StageGround(plan, heightMap, material, blocked, site);
    }

    /// <summary>Comes after all that may level the ground, as its material is found anew there.</summary>
    public void LayPatches(RandomState randomState, StageGeneratorSetting setting)
    {
        RandomStream.Shared.State = randomState;
        setting.TerrainMaterialModuleConfiguration.Patches.Paint(Material.GetMaterialWeights(), HeightMap, Blocked);
    }

    /// <summary>Comes after all that may level and paint the ground on which it is placed.</summary>
    public void Paint(RandomState randomState, StageGeneratorSetting setting) =>
        HeightMap.SetSplatmapData(new SplatmapModule().Generate(
            randomState, BankFaces.Cover(Material, Blocked, HeightMap), HeightMap.heightMapResolution,
            setting.SplatmapModuleConfiguration));
}
