using ORV.Client;
using ORV.ResourceLinking;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StageGenerator.Modules.Splatmap;
using static ORV.StageGenerator.ArrayMaskTool;

namespace Bench;

/// <summary>
/// From seed to finished ground, the largest stage may take 1.3 times as long as its noise and smoothing passes alone, and
/// hold no more than two copies of its field.
/// </summary>
internal sealed class GroundBenchmark : IBenchmark
{
    private const double TimeLimit = 1.3;

    /// <summary>Two copies; the mask of one byte a vertex and a few lines of scratch add less than half of one.</summary>
    private const double CopyLimit = 2.5;

    public string Name => "ground";

    public bool Run()
    {
        using var world = new World(GameWorld.Settings);
        return FindLargestStages(world.Resources).Count(stage => !Measure(stage.Setting, stage.State)) == 0;
    }

    private static bool Measure(StageGeneratorSetting setting, RandomState state)
    {
        var ground = StageGround.Generate(state, setting);
        var blocked = HeightMapModule.CreateCollisionMask(ground.Plan.Tiles, setting.HeightMapModuleConfiguration);
        int side = ground.HeightMap.heightMapResolution;
        var field = ground.HeightMap.GetHeights(0, 0, side, side);
        Console.WriteLine($"{setting.Name}, {side} × {side} vertices");

        double[] times = Race.Run(
            ("seed to ground", () => StageGround.Generate(state, setting)),
            ("noise and smoothing", () => RunPasses(setting, field, blocked, ground.Material.GetMaterialWeights())));

        // What is never allocated cannot be alive, so these bound the copies from above.
        double fieldBytes = sizeof(float) * field.Length;
        double heights =
            Allocated(() => new HeightMapModule().Generate(state, ground.Plan.Tiles, setting.HeightMapModuleConfiguration));
        double all = Allocated(() => StageGround.Generate(state, setting));
        double tints = 4 * sizeof(float) * ground.Splatmap.GetVertexColors()!.Length;
        double weightCopies = (all - heights - tints) / (sizeof(float) * ground.Material.GetMaterialWeights().Length);
        Console.WriteLine($"  {times[0] / times[1]:F2} times the passes");
        Console.WriteLine(
            $"  allocated: {heights / fieldBytes:F2} times the heights, {weightCopies:F2} times the layers' weights");
        return times[0] <= TimeLimit * times[1] && heights / fieldBytes < CopyLimit && weightCopies < CopyLimit;
    }

    /// <summary>One for each relief, since any of them may be the largest for some seed.</summary>
    private static IEnumerable<(StageGeneratorSetting Setting, RandomState State)> FindLargestStages(Resources resources) => (
        from setting in StageSetting.LoadAll(resources).OfType<StageGeneratorSetting>()
        from seed in Enumerable.Range(1, StageSheet.Seeds)
        let state = new RandomStream(seed).State
        let tiles = StagePlan.Generate(state, setting).Tiles
        orderby Math.Max(tiles.XTiles, tiles.YTiles) descending
        select (setting, state)).DistinctBy(stage => stage.setting.HeightMapModuleConfiguration);

    /// <summary>Each grid of noise and each smoothing that the setting asks for, by the generator's own routines.</summary>
    private static object RunPasses(StageGeneratorSetting setting, float[,] field, bool[,] blocked, float[,,] weights)
    {
        var relief = setting.HeightMapModuleConfiguration;
        int noiseGrids = relief.GenerationSteps.Count + (relief.GenerateMountains ? 2 : 0)
            + (relief is { ApplyMinimumHeight: true, MinimumHeightOperation: not null } ? 1 : 0)
            + (setting.TerrainMaterialModuleConfiguration.NoiseHeightChange > 0 ? 1 : 0) + 1;
        for (int grid = 0; grid < noiseGrids; grid++)
            NoiseGrid.Draw(1 / 30f, 1).Fill(field);

        Smoother.Smooth(field, SMOOTH_MATRIX_5x5, relief.SmoothOnlyWalkableRounds, blocked, chosen: false, excludeOthers: true);
        Smoother.Smooth(field, SMOOTH_MATRIX_5x5, relief.SmoothNotWalkableRounds, blocked, chosen: true, excludeOthers: false);
        Smoother.Smooth(field, SMOOTH_MATRIX_3x3, relief.GenerateMountains ? 2 : 0);
        Smoother.Smooth(field, SMOOTH_MATRIX_3x3, relief.SmoothWalkableRounds, blocked, chosen: false, excludeOthers: false);
        return SplatmapModule.Smooth(weights, SplatmapModule.SmoothMatrix_3X3);
    }

    private static long Allocated(Func<object> work)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
