namespace SceneEngine;

/// <summary>Every shipped asset, read but not running, for the checks to look at.</summary>
public sealed class AssetSurvey
{
    private readonly Dictionary<string, IReadOnlyList<GameObject>> _scenes = [];
    private readonly List<EngineObject> _assets = [];

    private AssetSurvey(Resources resources)
    {
        Resources = resources;
        foreach (var file in resources.SceneFiles)
        {
            if (!_scenes.TryAdd(file.Name, file.Import(XmlAssetReader.ReadScene) ?? []))
                file.Report($"Another scene is named '{file.Name}' too.");
        }
        _assets.AddRange(resources.Files.SelectMany(resources.LoadEveryWay));
    }

    public Resources Resources { get; }

    /// <summary>The roots of each scene, by its name.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<GameObject>> Scenes => _scenes;

    /// <summary>The roots of all scenes and templates.</summary>
    public IEnumerable<GameObject> Roots => _scenes.Values.SelectMany(roots => roots).Concat(Assets<GameObject>());

    /// <summary>Reads every file and runs every check. Takes a world that has loaded nothing yet.</summary>
    public static List<AssetProblem> FindProblems(World world)
    {
        var problems = new List<AssetProblem>();
        var report = world.Resources.Report;
        world.Resources.Report = problems.Add;
        try
        {
            var survey = new AssetSurvey(world.Resources);
            foreach (var check in TypeCatalogue.CreateAll<IAssetCheck>())
                problems.AddRange(check.Check(survey).ToList());
        }
        finally
        {
            world.Resources.Report = report;
        }
        var byFile = problems.Distinct().OrderBy(problem => problem.Where.File, StringComparer.Ordinal);
        return [.. byFile.ThenBy(problem => problem.Where.Line)];
    }

    /// <summary>The assets of a type that have a file of their own.</summary>
    public IEnumerable<T> Assets<T>() => _assets.OfType<T>();

    /// <summary>The components of a class or interface in all scenes and templates, inactive ones included.</summary>
    public IEnumerable<T> Components<T>() where T : class =>
        Roots.SelectMany(root => root.GetComponentsInChildren<T>(includeInactive: true));
}
