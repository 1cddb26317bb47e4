using ORV.Samples;

namespace ORV.Workshop;

/// <summary>Everything that can be looked at alone, by its name.</summary>
public static class Subjects
{
    private const string ScenesThatNeedServices = "scenes/dev/injected/";

    /// <summary>Samples, stages, scenes, templates and models.</summary>
    /// <param name="stages">The numbers of the server's stages.</param>
    public static IReadOnlyList<string> ListNames(Resources resources, IEnumerable<int> stages) =>
    [
        .. Sample.All.Select(sample => sample.Name),
        .. stages.Order().Select(stage => $"stage:{stage}"),
        .. resources.SceneFiles.Select(scene => scene.Path),
        .. resources.Files.Where(file => file.Path.StartsWith("templates/", StringComparison.Ordinal)).Select(file => file.Path),
        .. resources.Files.Where(file => file.Extension == ".glb").Select(file => file.Path),
    ];

    /// <exception cref="FileNotFoundException">Nothing has that name.</exception>
    public static ISubject Find(string name, World world)
    {
        if (Sample.Find(name) is { } sample)
            return new LoneScreen(world, sample.Open);
        if (StageVisit.Find(name) is { } visit)
            return new LoneScreen(world, visit.Open);
        if (BattleVisit.Find(name) is { } battle)
            return new LoneScreen(world, battle.Open);

        // The name may be given as the shell completes it: with the asset folder in front and the extension behind.
        string path = world.Resources.Files.FirstOrDefault(file => name == $"assets/{file.Path}{file.Extension}")?.Path ?? name;
        if (world.Resources.SceneFiles.FirstOrDefault(file => file.Path == path || file.Name == path) is { } scene)
        {
            return scene.Path.StartsWith(ScenesThatNeedServices, StringComparison.Ordinal)
                ? new LoneScreen(world, container => LoadAndInject(world, scene.Name, container))
                : new LoneScene(world, scene.Name);
        }

        if (world.Resources.Load<GameObject>(path) is { } template)
            return new LoneObject(world, () => template.Instantiate());
        if (world.Resources.Load<Model>(path) is { } model)
            return new LoneObject(world, () => new GameObject(model.Name).AddComponent(new ModelRenderer { Model = model }));
        throw new FileNotFoundException($"There is no screen, scene, template or model '{name}'.");
    }

    private static IEnumerator<Wait> LoadAndInject(World world, string scene, Container container)
    {
        var load = world.Scenes.Load(scene);
        load.WhenDone(() => container.InjectScene(load.Result!));
        yield return Wait.For(load);
    }
}
