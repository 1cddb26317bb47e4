/*
 * Loads the generator settings from the assets and writes one PNG sheet per setting into the given
 * folder, printing each path as it goes.
 */
using ORV.StageGenerator;

namespace ORV.Client;

/// <summary>Saves a sheet of seeds for each generator setting, without a window.</summary>
internal static class DrawStagesCommand
{
    /// <summary>
    /// The first line has no ./play because StartOptions puts it in front when it builds its help
    /// from this constant.
    /// </summary>
    public const string Usage = """
        draw-stages DIR [SEED]   draw 24 seeds of each generator setting from above, from this one on (1)
        ./play draw-stages DIR stage:ID[:SEED] ...   photograph stages from above, with their names, and at each beat
        """;

    public static int Run(string folder, int firstSeed)
    {
        using var log = new ConsoleLog();
        using var world = new World(GameWorld.Settings);
        // The try encloses the loop, so the first failure ends the run; sheets written before it
        // stay on disk.
        try
        {
            Directory.CreateDirectory(folder);
            foreach (var setting in StageSetting.LoadAll(world.Resources))
            {
                string file = Path.Combine(folder, $"{setting.Name}.png");
                File.WriteAllBytes(file, StageSheet.Draw(setting, firstSeed).EncodePng());
                Console.WriteLine(file);
            }
        }
        catch (Exception problem) when (problem is InvalidSettingException or IOException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
        }
        return log.SawError ? 1 : 0;
    }
}
