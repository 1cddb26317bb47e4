namespace ORV.Client;

/// <summary>Reads all assets without a window and prints what is wrong with them.</summary>
internal static class CheckAssetsCommand
{
    public static int Run()
    {
        GameWorld.LoadDeveloperTools();
        using var world = new World(GameWorld.Settings);
        var problems = AssetSurvey.FindProblems(world);
        problems.ForEach(problem =>
            Console.WriteLine($"{Path.GetRelativePath(".", $"assets/{problem.Where}")}: {problem.Message}"));
        Console.WriteLine($"{world.Resources.Files.Count} asset files checked, {problems.Count} problems");
        return problems.Count == 0 ? 0 : 1;
    }
}
