using ORV.StoryStage;

namespace ORV.Game.Installers;

/// <summary>Starts the game when the scene "AppStart" arrives, and hosts the services' routines while it stays.</summary>
public sealed class BasicInstaller : RoutineHost
{
    public const string SceneName = "AppStart";

    private readonly Container _container = new();

    public Container GetDiContainer() => _container;

    public void BindAndInject<T>(T instance)
        where T : class
    {
        _container.Inject(instance);
        _container.BindInstance(instance);
    }

    protected override void Created()
    {
        // What the services make must live as long as they do, also when a restart has another scene active.
        var scene = World.Scenes.Active = GameObject.Scene!;
        _container.BindInstance<ICoroutineProvider>(this);
        GameBindings.Install(_container);
        World.Settings.SetupContainer?.Invoke(_container);
        _container.Build();
        _container.InjectScene(scene);
    }

    protected override void ApplicationQuitting()
    {
        _container.Resolve<ConfigurationService>().SaveXml(_container.Resolve<ModelCache>().Get<CharacterModel>());
        _container.Resolve<RemarkMemory>().Save();

        // Nothing but the network moves any more.
        var unsent = _container.Resolve<UnsentActions>();
        unsent.BeginFarewell();
        World.Clock.SetFactor(nameof(ApplicationQuitting), 0);
        World.Application.LastWork = () =>
        {
            if (unsent.IsWorthWaiting())
                return true;

            unsent.Save();
            return false;
        };
    }

    protected override void Destroyed() => _container.Dispose();
}
