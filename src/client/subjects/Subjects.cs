using ORV.Samples;

namespace ORV.Client;

/// <summary>What the window is opened on.</summary>
internal interface ISubject
{
    /// <summary>Whether it has all that it waits for, so that a picture of it is worth taking.</summary>
    bool IsReady { get; }

    void Open();
}

/// <summary>Finds out what the start options want to see.</summary>
internal static class Subjects
{
    private const string ScenesThatNeedServices = "scenes/dev/injected/";

    /// <exception cref="FileNotFoundException">No asset has the name given to --show.</exception>
    public static ISubject Choose(StartOptions options, World world)
    {
        if (options.Show is not { } asked)
            return new WholeGame(world);

        if (options.Album is { } folder)
        {
            var album = new StageAlbum(world, folder, [.. asked.Split(' ').Select(StageVisit.Find).OfType<StageVisit>()]);
            return new LoneScreen(world, album.TakeAllAndQuit);
        }
        GameWorld.LoadDeveloperTools();
        if (Sample.Find(asked) is { } sample)
            return new LoneScreen(world, sample.Open);
        if (StageVisit.Find(asked) is { } visit)
            return new LoneScreen(world, visit.Open);
        if (BattleVisit.Find(asked) is { } battle)
            return new LoneScreen(world, battle.Open);

        // The name may be given as the shell completes it: with the asset folder in front and the extension behind.
        string path = world.Resources.Files.FirstOrDefault(file => asked == $"assets/{file.Path}{file.Extension}")?.Path ?? asked;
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
        throw new FileNotFoundException($"There is no screen, scene, template or model '{asked}'.");
    }

    private static IEnumerator<Wait> LoadAndInject(World world, string scene, Container container)
    {
        var load = world.Scenes.Load(scene);
        load.WhenDone(() => container.InjectScene(load.Result!));
        yield return Wait.For(load);
    }
}
