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

    /// <summary>Writes down what the files may say: for editors, and to read.</summary>
    public static int WriteSchema()
    {
        GameWorld.LoadDeveloperTools();
        using var world = new World(GameWorld.Settings);
        var language = new AssetLanguage(world.Resources);
        string folder = Directory.CreateDirectory(Path.Combine(world.Resources.Root!, "../artifacts")).FullName;
        language.WriteSchema().Save(Path.Combine(folder, "assets.xsd"));
        File.WriteAllText(Path.Combine(folder, "assets.md"), language.WriteReference());
        Console.WriteLine($"{folder}: assets.xsd for your editor, assets.md to read");
        return 0;
    }
}
