/*
 * Picks what to run from the command-line arguments. The switch matches the commands that stand
 * alone and returns their exit codes. Whatever matches no case is parsed as options for
 * PlayCommand, so a misspelt command ends there with a complaint, the usage and exit code 2.
 */
using System.Globalization;
using ORV.Client;
using ORV.Samples;
using ORV.Server;
using SceneEngine.Window;

// Set before anything is parsed or printed, and for later threads too, so that numbers do not
// depend on the system. The UI culture stays untouched, since StartOptions.SystemLanguage reads
// it.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

switch (args)
{
    case ["check-assets"]:
        return CheckAssetsCommand.Run();
    case ["check-assets", "--schema"]:
        return CheckAssetsCommand.WriteSchema();
    case ["bake-stages"]:
        return BakeStagesCommand.Run();
    case ["samples"]:
        Console.WriteLine(string.Join('\n', Sample.All.Select(sample => sample.Name)));
        return 0;
    case ["draw-stages", var folder]:
        return DrawStagesCommand.Run(folder, firstSeed: 1);
    case ["draw-stages", var folder, var first] when int.TryParse(first, out int seed):
        return DrawStagesCommand.Run(folder, seed);
    // At least one name is there, because a bare folder is taken above, as is a single number,
    // which counts as a seed.
    case ["draw-stages", var folder, .. var names] when names.All(name => StageVisit.Find(name) is not null):
        return PlayCommand.Run(new StartOptions { Show = string.Join(' ', names), Album = folder });
    case ["draw-gestures", var folder, .. { Length: > 0 } names] when names.All(name => StageVisit.Find(name) is not null):
        return PlayCommand.Run(new StartOptions { Show = string.Join(' ', names), Album = folder, FilmsGestures = true });
    case ["serve", .. var rest]:
        return ServeCommand.Run(rest, Path.Combine(StartOptions.UsualDataFolder, "server"));
    case ["--help" or "-h"]:
        Console.WriteLine(StartOptions.Usage);
        Desktop.TellWithoutConsole(StartOptions.Usage, GameWorld.Title);
        return 0;
}

StartOptions options;
try
{
    options = StartOptions.Parse(args);
}
catch (FormatException problem)
{
    string complaint = $"{problem.Message}\n\n{StartOptions.Usage}";
    Console.Error.WriteLine(complaint);
    Desktop.TellWithoutConsole(complaint);
    return 2;
}
return PlayCommand.Run(options);
