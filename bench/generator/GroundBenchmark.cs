using ORV.Client;
using ORV.ResourceLinking;
using ORV.StageGenerator;

namespace Bench;

/// <summary>From seed to finished ground, the largest stage takes no more than its share of a load.</summary>
internal sealed class GroundBenchmark : IBenchmark
{
    private const double MostMilliseconds = 80;

    public string Name => "ground";

    public bool Run()
    {
        using var world = new World(GameWorld.Settings);
        double slowest = FindLargestStages(world.Resources).Max(stage => Measure(stage.Setting, stage.State));
        Console.WriteLine($"the slowest takes {slowest:F0} ms (at most {MostMilliseconds})");
        return slowest <= MostMilliseconds;
    }

    private static double Measure(StageGeneratorSetting setting, RandomState state)
    {
        int side = StageGround.Generate(state, setting).HeightMap.heightMapResolution;
        Console.WriteLine($"{setting.Name}, {side} × {side} vertices");
        return Race.Run(("seed to ground", () => StageGround.Generate(state, setting)))[0].Microseconds / 1000;
    }

    /// <summary>One for each relief, since any of them may be the largest for some seed.</summary>
    private static IEnumerable<(StageGeneratorSetting Setting, RandomState State)> FindLargestStages(Resources resources) => (
        from setting in StageSetting.LoadAll(resources).OfType<StageGeneratorSetting>()
        from seed in Enumerable.Range(1, StageSheet.Seeds)
        let state = new RandomStream(seed).State
        let tiles = StagePlan.Generate(state, setting).Tiles
        orderby Math.Max(tiles.XTiles, tiles.YTiles) descending
        select (setting, state)).DistinctBy(stage => stage.setting.HeightMapModuleConfiguration);
}
