/*
 * Coordinates the installing, initialising and removing of modules through the collaborators of
 * its configurator. An install registers the module, runs its life cycle step, connects its events
 * and notes the dependencies still missing. Initialize then installs those, lets modules verify
 * theirs and opens the flow of scene events, so at least one install has to come first. The static
 * instance is tied to the persistent object: if that is gone while the engine runs, the next
 * access makes both anew.
 */
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Data;
using Package.Engine;

namespace Com.QuillMoor.Core.Engine.Module;

/// <summary>The one registry of modules, which outlives scenes and in-app restarts and brings them the engine's events.</summary>
public sealed class Modularity : IModularity
{
    public const ModularityVersion Version = ModularityVersion.Battleship;
    public const string ObjectName = "(singleton) Modularity";

    private static readonly Lock Lock = new();
    private static Modularity? _instance;
    /// <summary>
    /// Volatile because Instance reads it outside the lock.
    /// </summary>
    private static volatile bool _applicationIsQuitting;

    private readonly TransitiveDependenciesManager _dependencies;

    private Modularity(GameObject? eventHolder)
    {
        Configurator = new MConfigurator(eventHolder);
        _dependencies = new TransitiveDependenciesManager(Configurator);
    }

    public event Action? OnReady;

    /// <summary>Made on first use, and anew for each world. Only while a tear-down runs is it null.</summary>
    public static Modularity Instance
    {
        get
        {
            // Module code that runs during a tear-down gets null here instead of waiting for the
            // lock or reaching a half-dismantled registry.
            if (_applicationIsQuitting)
                return null!;
            lock (Lock)
            {
                // Outside a running engine no object is made, and the registry works with a null
                // holder.
                if (ModularityUtils.IsCodeExecutedInEngineContext && !ModularityGO.Exists())
                {
                    ModularityGO = CreatePersistentObject();
                    _instance = null;
                }
                return _instance ??= new Modularity(ModularityGO);
            }
        }
    }

    /// <summary>The persistent object that carries the dispatchers and, as children, the receivers of native plugins.</summary>
    public static GameObject? ModularityGO { get; private set; }

    public IModularityConfigurator Configurator { get; }

    public bool IsReady { get; private set; }

    public T Install<T>() where T : class, IModule, new() => Install<T>(null);

    public T Install<T>(T? instance) where T : class, IModule
    {
        // An engine component cannot be built by the registry with a plain constructor call, so
        // the caller has to supply it.
        if (instance is null && typeof(T).IsSubclassOf(typeof(Component)))
            throw new ModularityException(ModularityException.ModuleIsSceneBehaviour, typeof(T));
        var registerer = Configurator.ModuleRegisterer;
        return (T)SetUp(instance is null ? registerer.Register(typeof(T)) : registerer.Register(instance));
    }

    public void Install(Type moduleType) => SetUp(Configurator.ModuleRegisterer.Register(moduleType));

    public T Uninstall<T>() where T : class, IModule => (T)Uninstall(typeof(T));

    public T Get<T>() where T : class, IModule => Configurator.ModuleGetter.Get<T>();

    public void Initialize()
    {
        if (Configurator.ModuleGetter.GetAll<IModule>().Count == 0)
            throw new ModularityException(ModularityException.NoModuleInstalled);
        // Dependencies have to be installed before the verification looks for them. Readiness and
        // scene events are switched on before OnReady, so its listeners find a working system.
        _dependencies.InstallTransitiveDependencies(Install);
        Configurator.ModuleLifeCycleProxy.VerifyDependencies();
        IsReady = true;
        Configurator.SceneLifeCycleProxy.ProxySceneEvents = true;
        OnReady?.Invoke();
    }

    /// <summary>Uninstalls every module and destroys the persistent object; the next <see cref="Instance"/> is empty.</summary>
    public void TearDown()
    {
        lock (Lock)
        {
            _applicationIsQuitting = true;
            try
            {
                // Copied because GetAll returns the live list, from which each Uninstall removes
                // an entry.
                foreach (var module in Configurator.ModuleGetter.GetAll<IModule>().ToArray())
                    Uninstall(module.GetType());
                if (ModularityGO.Exists())
                    ModularityGO.DestroyNow();
                (OnReady, IsReady, ModularityGO, _instance) = (null, false, null, null);
            }
            finally
            {
                // Reset even if a module throws while it is uninstalled; otherwise Instance would
                // stay null.
                _applicationIsQuitting = false;
            }
        }
    }

    private IModule SetUp(IModule module)
    {
        // Only a warning: a module with "Arkanoid-1.0.0" is still installed.
        if (module.Version?.Modularity is { } generation and not Version)
        {
            Log.Warning($"The module {module.GetType().FullName} is not compatible with the modularity you are using : " +
                        $"{generation} instead of {Version}.");
        }
        Configurator.ModuleLifeCycleProxy.Install(module);
        Configurator.SceneDispatcherManager.AddEvent(module);
        // Without this the loop in InstallTransitiveDependencies would never end, as it keeps
        // installing the first entry until that is gone.
        _dependencies.RemoveFromTransitiveDependency(module.GetType());
        _dependencies.AddMissingDependencies(module.dependencyTypes);
        return module;
    }

    private IModule Uninstall(Type moduleType)
    {
        // Throws for a class that is not registered, before its life cycle or events are touched.
        var module = Configurator.ModuleUnregisterer.Unregister(moduleType);
        Configurator.ModuleLifeCycleProxy.Uninstall(module);
        Configurator.SceneDispatcherManager.RemoveEvent(module);
        return module;
    }

    private static GameObject CreatePersistentObject()
    {
        var holder = new GameObject(ObjectName);
        holder.MakePersistent();
        holder.AddComponent<SurvivesRestart>();
        return holder;
    }
}
