/*
 * Builds an indoor stage from a copy of Setting and the seed of the current stage, then turns its
 * tiles into the grid for finding paths. LoadMap has to finish before ApplyCollision, which reads
 * the collision tiles of the IndoorMap that GenerateStage hands to the generator. ClearStage
 * empties that map and the two roots that were handed over with it.
 */
using ORV.StageGenerator.Modules.CollisionTiles;
using ORV.StageGenerator.Modules.SetPieces;

namespace ORV.StageGenerator;

/// <summary>Loads a generated stage under a roof.</summary>
public class SceneIndoorStageGenerator : AbstractSceneStageGenerator
{
    private const int TableauxOfAVisit = 4;

    public IndoorStageGeneratorSetting Setting = null!;
    public IndoorMap IndoorMap = null!;

    /// <summary>Each visit has some of them, and the next one others.</summary>
    public List<Tableau> Tableaux = [];

    /// <inheritdoc cref="SceneStageGenerator.CopyGenerationSetting"/>
    public static IndoorStageGeneratorSetting CopyGenerationSetting(IndoorStageGeneratorSetting setting)
    {
        var copy = setting.Clone();
        copy.GameDesignConfiguration = setting.GameDesignConfiguration.Clone();
        return copy;
    }

    public override IEnumerator<Wait> LoadMap()
    {
        var stage = CurrentStage;
        SettingCheck.Require(Setting);
        var picked = CopyGenerationSetting(Setting);
        // Works on the copy's own configuration, so that Setting itself is not filled, and ends
        // before generation starts.
        yield return Wait.For(PrepareContent(picked.GameDesignConfiguration, stage));

        GenerateStage(stage.Seed, picked, StageGeneratorService);
        yield return Wait.NextFrame;
    }

    public void GenerateStage(int seed, IndoorStageGeneratorSetting setting, IStageGeneratorService stageGenerator)
    {
        stageGenerator.GenerateIndoorStage(StartFrom(seed), setting, IndoorMap, PoiRoot, VegetationRoot);
        CombatStage = setting.CombatStage;
    }

    public override void ApplyCollision()
    {
        PathfindingService.Init(
            IndoorMap, CollisionTileMapTools.GenerateCollisionMask(IndoorMap.CollisionTileMap!), Vector2.Zero, IndoorMap.ScaleXz);
        // The colliders need the grid that Init has just made, and the enemies are settled once
        // both are in place.
        ApplyColliders(IndoorMap.Transform.Parent!);
        GameDesignModule.SettleEnemies(PathfindingService);
    }

    public override Vector3 GetStageBounds() => IndoorMap.Size;

    public override void Deactivate() => PathfindingService.OnStageExit();

    public override void ClearStage()
    {
        ClearChilds(IndoorMap.GameObject);
        ClearChilds(PoiRoot);
        ClearChilds(VegetationRoot);
    }

    /// <summary>
    /// Rotates the list by the seed and takes the first four: with six tableaux and seed 2 the sort
    /// keys are 2, 3, 4, 5, 0, 1, so those at 4, 5, 0 and 1 are taken. A list of four or fewer is
    /// taken whole.
    /// </summary>
    protected override List<Tableau> FindTableaux(StageModel stage) =>
        [.. Tableaux.OrderBy(tableau => (Tableaux.IndexOf(tableau) + stage.Seed) % Tableaux.Count).Take(TableauxOfAVisit)];
}
