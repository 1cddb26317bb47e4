/*
 * Bakes each plan found under the asset root and saves the result there, where a plan that raises
 * a FormatException is logged and passed over so that the others still get baked.
 */
using ORV.StoryStage;

namespace ORV.Client;

/// <summary>Bakes the plans of all hand-made stages into the assets.</summary>
internal static class BakeStagesCommand
{
    public static int Run()
    {
        using var log = new ConsoleLog();
        using var world = new World(GameWorld.Settings);
        string assets = world.Resources.Root!;
        foreach (string plan in BakedStage.FindPlans(assets))
        {
            try
            {
                BakedStage.Bake(plan, world.Resources).Save(assets);
            }
            catch (FormatException problem)
            {
                Log.Error($"{Path.GetFileName(plan)}: {problem.Message}");
            }
        }
        return log.SawError ? 1 : 0;
    }
}
