/*
 * Builds a stage by passing one random state and one setting through a fixed chain of steps,
 * outdoors spread over frames and indoors in a single call. Outdoors the ground is shaped, things
 * are placed on it, the ground is worn around them, plants are added while it is painted, and only
 * then is the terrain built, with water and light last. Later steps read what earlier ones left in
 * the ground, below the two roots and in the game design module, so the order cannot be changed
 * freely.
 */
using ORV.ActionButton.Implementation;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StageGenerator.Modules.Vegetation;
using ORV.StageGenerator.Modules.Water;

namespace ORV.StageGenerator;

/// <summary>Runs the generator's steps in their order, each from the same random state.</summary>
public sealed class StageGeneratorService : IStageGeneratorService
{
    [Inject] private readonly IndoorMeshModule _indoorMeshModule = null!;
    /// <summary>
    /// Holds results between steps: Footpath, Lines and PlayerSpawnPosition are read from it below,
    /// and only after GeneratePointsOfInterest has run for the same stage.
    /// </summary>
    [Inject] private readonly GameDesignModule _gameDesignModule = null!;
    [Inject] private readonly VegetationModule _vegetationModule = null!;
    [Inject] private readonly WaterModule _waterModule = null!;
    [Inject] private readonly LightingModule _lightingModule = null!;

    /// <summary>
    /// Nothing runs until the caller steps through the result. Both roots are searched whole for
    /// pieces, tableaus and models, so whatever already lies below them is treated as part of this
    /// stage.
    /// </summary>
    public IEnumerator<Wait> GenerateStage(
        RandomState randomState, StageGeneratorSetting setting, SceneHeightMap terrain, GameObject poiRoot,
        GameObject vegetationRoot, IEnumerator<Wait>? prepareContent = null)
    {
        // The calculation fills this, so it is null until the wait is over; toPath, worn and tints
        // below follow the same rule.
        StageGround ground = null!;
        yield return Wait.ForCalculation(() => ground = StageGround.Shape(randomState, setting), meanwhile: prepareContent);
        var plan = ground.Plan;

        // Placing needs the heights, so the terrain gets them now, while its visible form waits
        // until the paint and the tints are finished.
        terrain.SetHeightMap(ground.HeightMap);
        _gameDesignModule.GeneratePointsOfInterest(
            randomState, plan.Tiles, ground.Material, setting.TerrainMaterialModuleConfiguration, terrain, poiRoot,
            setting.GameDesignModuleConfiguration, ground.Site);
        var pieces = poiRoot.GetComponentsInChildren<SetPiece>();
        float[,] toPath = null!;
        WornGround worn = null!;
        // Distances and worn places depend on where things were put, so this follows the placing.
        // Patches are laid before the two kinds of wear, which then change the weights that the
        // patches left. All of it must be done before Paint, which makes the splatmap from this
        // material.
        yield return Wait.ForCalculation(() =>
        {
            toPath = _gameDesignModule.Footpath!.MeasureDistances(ground.HeightMap);
            worn = new WornGround(poiRoot.GetComponentsInChildren<Tableau>(), ground.HeightMap);
            ground.LayPatches(randomState, setting);
            worn.Wear(ground.Material.GetMaterialWeights(), ground.Blocked);
            Footpath.Wear(ground.Material.GetMaterialWeights(), toPath);
        });
        // The test for clear ground is made here because toPath is now filled; made any earlier,
        // it would capture null.
        var planting = _vegetationModule.Generate(
            randomState, vegetationRoot, ground.HeightMap, plan.Tiles, ground.Material, setting.VegetationModuleConfiguration,
            isKeptClear: FindClearGround(toPath, ground.HeightMap.scaleXZ, pieces));

        Color[,] tints = null!;
        yield return Wait.ForCalculation(
            () =>
            {
                // Painting comes first, as Splatmap throws until the height map has its splatmap
                // data. Path and worn places then tint the colours that it made.
                ground.Paint(randomState, setting);
                tints = ground.Splatmap.GetVertexColors()!;
                Footpath.Tread(tints, toPath);
                worn.Tint(tints);
            },
            meanwhile: planting);
        // The wait above also covers the planting, so the rocks are there to be cleared. The
        // models that cast contact shade are gathered only after this.
        _gameDesignModule.ClearRocks(vegetationRoot, poiRoot);
        ContactShade.Apply(
            tints, ground.HeightMap.scaleXZ,
            [.. vegetationRoot.GetComponentsInChildren<ModelRenderer>(),
                .. pieces.SelectMany(piece => piece.GetComponentsInChildren<ModelRenderer>())]);
        yield return Wait.Breath;

        // Tiles and patch resolution are set before the terrain's visible form is created, and the
        // water is generated on a terrain that already has it.
        terrain.CollisionTileMap = plan.Tiles;
        terrain.PatchResolution = setting.HeightMapModuleConfiguration.TerrainPatchResolution;
        terrain.CreateVisualRepresentation();
        yield return Wait.Breath;
        _waterModule.Generate(terrain, setting.WaterModuleConfiguration);
        _lightingModule.Generate(poiRoot, setting.LightingModuleConfiguration);
    }

    /// <summary>
    /// Works without a pause, so the stage is complete on return. The mesh is made from the tiles
    /// before anything is placed; furniture is cleared and floor lines are painted after the
    /// placing, because both need the passages, the spawn position or the goals that it yields.
    /// </summary>
    public void GenerateIndoorStage(
        RandomState randomState, IndoorStageGeneratorSetting setting, IndoorMap indoorMap, GameObject poiRoot,
        GameObject vegetationRoot)
    {
        var tiles = StagePlan.Generate(randomState, setting).Tiles;
        _indoorMeshModule.Generate(randomState, indoorMap, tiles, setting.IndoorModuleConfiguration);
        indoorMap.CollisionTileMap = tiles;
        _gameDesignModule.GeneratePointsOfInterest(randomState, tiles, indoorMap, poiRoot, setting.GameDesignConfiguration);
        _indoorMeshModule.ClearFurniture(indoorMap, _gameDesignModule.Lines!.Passages, poiRoot);
        PaintFloor(indoorMap, poiRoot.GetComponentsInChildren<PointOfInterest>());
        _lightingModule.Generate(poiRoot, setting.LightingConfiguration);
    }

    /// <summary>No plant stands on the path, in a line along it, or amid what has been set up.</summary>
    private Func<Vector2, bool> FindClearGround(float[,] toPath, float scale, List<SetPiece> pieces)
    {
        // The first piece that carries a Wonder, or null if none does; the tests below then count
        // as false and leave the other rules in force.
        var wonder = pieces.Select(piece => piece.GetComponent<Wonder>()).FirstOrDefault(found => found.Exists());
        return place =>
        {
            // The verge is four times as wide near the wonder: with a HalfWidth of 1.2, plants
            // keep 2.4 from the path there and 0.6 elsewhere.
            float verge = (wonder?.IsNear(place) == true ? 2 : 0.5f) * Footpath.HalfWidth;
            // The cast picks the vertex at the lower corner: at scale 0.5, the place (7.9, 3.2)
            // reads toPath[15, 6]. A place must therefore lie within the map. The wonder's own
            // piece is left out of the last test, since the wonder answers for itself.
            return toPath[(int)(place.X / scale), (int)(place.Y / scale)] < verge
                || wonder?.Covers(place) == true
                || _gameDesignModule.Lines!.IsNear(place, margin: 0)
                || pieces.Exists(piece => piece.GameObject != wonder?.GameObject && piece.Covers(place));
        };
    }

    /// <summary>
    /// Draws at most three lines, each from the player's spawn to the first placed thing that is an
    /// exit, has a knowledge point or has stage loot. A goal that is missing gets no line.
    /// </summary>
    private void PaintFloor(IndoorMap map, List<PointOfInterest> placed)
    {
        var lines = new FloorLines(map);
        PaintTo(placed.Find(place => place.GetComponent<QuitStageActionButtonLocation>().Exists()), Color.Parse("#E8B23A"));
        PaintTo(placed.Find(place => place.GetKnowledgePointModel() is not null), Color.Parse("#4FB8B0"));
        PaintTo(placed.Find(place => place.GetStageLootModel() is not null), Color.Parse("#E0684C"));

        void PaintTo(PointOfInterest? goal, Color color)
        {
            if (goal.Exists())
                lines.Paint(_gameDesignModule.PlayerSpawnPosition, goal.Transform.Position, color);
        }
    }
}
