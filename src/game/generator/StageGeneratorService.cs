using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Lighting;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StageGenerator.Modules.Vegetation;
using ORV.StageGenerator.Modules.Water;

namespace ORV.StageGenerator;

/// <summary>Runs the generator's steps in their order, each from the same random state.</summary>
public sealed class StageGeneratorService : IStageGeneratorService
{
    [Inject] private readonly IndoorMeshModule _indoorMeshModule = null!;
    [Inject] private readonly GameDesignModule _gameDesignModule = null!;
    [Inject] private readonly VegetationModule _vegetationModule = null!;
    [Inject] private readonly WaterModule _waterModule = null!;
    [Inject] private readonly LightingModule _lightingModule = null!;

    public void GenerateStage(
        RandomState randomState, StageGeneratorSetting setting, SceneHeightMap terrain, GameObject poiRoot,
        GameObject vegetationRoot)
    {
        var ground = StageGround.Generate(randomState, setting, furnish: (tiles, heightMap, material) =>
        {
            terrain.SetHeightMap(heightMap);
            _gameDesignModule.GeneratePointsOfInterest(
                randomState, tiles, material, setting.TerrainMaterialModuleConfiguration, terrain, poiRoot,
                setting.GameDesignModuleConfiguration);
            _vegetationModule.Generate(
                randomState, vegetationRoot, heightMap, tiles, material, setting.VegetationModuleConfiguration);
        });
        var tints = ground.Splatmap.GetVertexColors()!;
        Trail.Tread(tints, HeightMapModule.CreateCollisionMask(ground.Plan.Tiles, setting.HeightMapModuleConfiguration));
        ContactShade.Apply(tints, ground.HeightMap.scaleXZ, vegetationRoot.GetComponentsInChildren<ModelRenderer>());

        terrain.CollisionTileMap = ground.Plan.Tiles;
        terrain.PatchResolution = setting.HeightMapModuleConfiguration.TerrainPatchResolution;
        terrain.CreateVisualRepresentation();
        _waterModule.Generate(terrain, setting.WaterModuleConfiguration);
        _lightingModule.Generate(poiRoot, setting.LightingModuleConfiguration);
    }

    public void GenerateIndoorStage(
        RandomState randomState, IndoorStageGeneratorSetting setting, IndoorMap indoorMap, GameObject poiRoot,
        GameObject vegetationRoot)
    {
        var tiles = StagePlan.Generate(randomState, setting).Tiles;
        _indoorMeshModule.Generate(randomState, indoorMap, tiles, setting.IndoorModuleConfiguration);
        indoorMap.CollisionTileMap = tiles;
        _gameDesignModule.GeneratePointsOfInterest(randomState, tiles, indoorMap, poiRoot, setting.GameDesignConfiguration);
        _lightingModule.Generate(poiRoot, setting.LightingConfiguration);
    }
}
