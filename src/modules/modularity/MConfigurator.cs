/*
 * Wires one ModuleStorage into all three registry roles and one ModuleLifeCycleManager into both
 * life cycle roles, then hands that manager to the dispatcher manager. Modularity reads these
 * properties at each call, so a replacement takes effect at the next use.
 */
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Data;
using Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;

namespace Com.QuillMoor.Core.Engine.Module;

/// <summary>The standard collaborators of the module system, around one registry.</summary>
internal sealed class MConfigurator : IModularityConfigurator
{
    private IModuleRegisterer _moduleRegisterer;
    private IModuleUnregisterer _moduleUnregisterer;
    private IModuleGetter _moduleGetter;

    public MConfigurator(GameObject? eventHolder)
    {
        var storage = new ModuleStorage();
        // Receives the storage itself, so replacing a registry property later does not change what
        // was passed here.
        var lifeCycle = new ModuleLifeCycleManager(storage);
        (_moduleRegisterer, _moduleUnregisterer, _moduleGetter) = (storage, storage, storage);
        (ModuleLifeCycleProxy, SceneLifeCycleProxy) = (lifeCycle, lifeCycle);
        SceneDispatcherManager = new SceneDispatcherManager(lifeCycle, eventHolder);
    }

    public IModuleRegisterer ModuleRegisterer { get => _moduleRegisterer; set => Replace(ref _moduleRegisterer, value); }

    public IModuleUnregisterer ModuleUnregisterer { get => _moduleUnregisterer; set => Replace(ref _moduleUnregisterer, value); }

    public IModuleGetter ModuleGetter { get => _moduleGetter; set => Replace(ref _moduleGetter, value); }

    public IModuleLifeCycleProxy ModuleLifeCycleProxy { get; set; }

    public ISceneLifeCycleProxy SceneLifeCycleProxy { get; set; }

    public ISceneDispatcherManager SceneDispatcherManager { get; set; }

    /// <summary>
    /// Swapping a registry role after an install would lose sight of the modules registered so far,
    /// so the attempt only logs a warning and keeps the current object.
    /// </summary>
    private void Replace<T>(ref T collaborator, T replacement)
    {
        if (_moduleGetter.GetAll<IModule>().Count > 0)
            Log.Warning("Module were already installed");
        else
            collaborator = replacement;
    }
}
