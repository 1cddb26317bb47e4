using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.Services;

namespace ORV.Game.Installers;

/// <summary>Starts the game when the scene "AppStart" arrives, and hosts the services' routines while it stays.</summary>
public sealed class BasicInstaller : RoutineHost
{
    public const string SceneName = "AppStart";

    private readonly Container _container = new();

    /// <summary>
    /// The program's say in each new container, after the game's own bindings and before anything is made:
    /// this is where the automation agent is added.
    /// </summary>
    public static Action<Container>? SetupAutomation { get; set; }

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
        SetupAutomation?.Invoke(_container);
        _container.Build();
        _container.InjectScene(scene);
    }

    protected override void ApplicationQuitting() =>
        _container.Resolve<ConfigurationService>().SaveXml(_container.Resolve<ModelCache>().Get<CharacterModel>());

    protected override void Destroyed() => _container.Dispose();
}
