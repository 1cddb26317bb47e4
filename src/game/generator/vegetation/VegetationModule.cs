using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.TerrainMaterial;
using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>The step that covers a stage with plants and rocks: first the rims of its ways, then all the rest.</summary>
public sealed class VegetationModule(InstantiationService instantiationService, PrefabRandomizerService prefabRandomizerService)
{
    public IEnumerator<Wait> Generate(
        RandomState randomState, GameObject vegetationRoot, ICustomTerrain heightMap, CollisionTileMap collisionMap,
        TerrainMaterialData terrainMaterialData, VegetationModuleConfiguration configuration,
        Func<Vector2, bool>? isKeptClear = null)
    {
        var pixels = new Vector2(collisionMap.XTiles, collisionMap.YTiles) * CollisionTile.TileWidth;
        var covered = pixels * configuration.VerticesPerCollisionPixel * heightMap.ScaleXz;
        var margin = (heightMap.Size.XZ - covered) / 2;
        return Generate(
            randomState, vegetationRoot, heightMap, terrainMaterialData, configuration, IsBlocked, isKeptClear ?? (_ => false));

        bool IsBlocked(Vector2 place) =>
            pixels * (place - margin) / covered is var pixel && collisionMap.IsCollision((int)pixel.X, (int)pixel.Y);
    }

    /// <summary>
    /// For ground that has no tiles. Both questions are asked for places in metres and by several threads at once, so they may
    /// look only at what stands still.
    /// </summary>
    public IEnumerator<Wait> Generate(
        RandomState randomState, GameObject vegetationRoot, ICustomTerrain heightMap, TerrainMaterialData terrainMaterialData,
        VegetationModuleConfiguration configuration, Func<Vector2, bool> isBlocked, Func<Vector2, bool> isKeptClear)
    {
        VegetationGrid grid = null!;
        yield return Wait.ForCalculation(() =>
        {
            grid = new VegetationGrid(heightMap, terrainMaterialData, configuration.MaterialMapResolutionDivisor, isBlocked);
            grid.LeaveOut(isKeptClear, configuration.Reach, configuration.ReachToCamera);
        });

        vegetationRoot.SetActive(false);
        instantiationService.DestroyAllChildren(vegetationRoot);
        RandomStream.Shared.State = randomState;
        prefabRandomizerService.ApplyRotation = true;
        var planting = new Planting(instantiationService, grid, heightMap, vegetationRoot.Transform, configuration);
        for (var steps = planting.GenerateVegetation(); steps.MoveNext();)
        {
            // What other frames draw must not reach into the stage.
            var state = RandomStream.Shared.State;
            yield return steps.Current;
            RandomStream.Shared.State = state;
        }

        var batcher = vegetationRoot.GetComponent<GeometryBatcher>() ?? vegetationRoot.AddComponent<GeometryBatcher>();
        batcher.ChunkSize = configuration.ChunkSize;
        vegetationRoot.SetActive(true);
        vegetationRoot.Transform.Parent?.GetComponent<VegetationGridOverlay>()?.SetVegetationGrid(grid.Cells, heightMap);
    }
}
