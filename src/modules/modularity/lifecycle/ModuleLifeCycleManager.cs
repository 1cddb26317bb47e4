/*
 * Stands between the engine's callbacks and the modules. A scene event arrives as a method call,
 * and Forward asks the module getter for the modules under the matching handler interface and
 * calls them in turn. ProxySceneEvents gates that path alone: Install, VerifyDependencies and
 * Uninstall act whatever its value. No list of modules is kept here, so the getter is asked afresh
 * for each event that passes the gate.
 */
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;

namespace Com.QuillMoor.Core.Engine.Module;

/// <summary>Passes each event on to the modules that handle it, in the order of their installation; nothing is caught.</summary>
public sealed class ModuleLifeCycleManager(IModuleGetter moduleGetter) : IModuleLifeCycleProxy, ISceneLifeCycleProxy
{
    /// <summary>
    /// Starts as false; events that arrive until it is set are dropped, not queued.
    /// </summary>
    public bool ProxySceneEvents { get; set; }

    public void Install(IModule module) => module.Install();

    /// <summary>
    /// Hands over the same getter that lists the modules, so that a module can look up the others
    /// it relies on.
    /// </summary>
    public void VerifyDependencies()
    {
        var modules = moduleGetter.GetAll<IModule>();
        for (int i = 0; i < modules.Count; i++)
            modules[i].VerifyDependencies(moduleGetter);
    }

    public void Uninstall(IModule module) => module.Uninstall();

    public void FixedUpdate() => Forward<ISceneFixedUpdateHandler>(module => module.FixedUpdate());

    public void OnApplicationFocus(bool focusStatus) =>
        Forward<IApplicationFocusHandler>(module => module.OnApplicationFocus(focusStatus));

    public void OnApplicationPause(bool pauseStatus) =>
        Forward<IApplicationPauseHandler>(module => module.OnApplicationPause(pauseStatus));

    public void OnApplicationQuit() => Forward<IApplicationQuitHandler>(module => module.OnApplicationQuit());

    public void Update() => Forward<IUpdateHandler>(module => module.Update());

    public void LateUpdate() => Forward<ILateUpdateHandler>(module => module.LateUpdate());

    public void OnWillRenderObject() => Forward<IWillRenderObjectHandler>(module => module.OnWillRenderObject());

    public void OnPreCull() => Forward<IPreCullHandler>(module => module.OnPreCull());

    public void OnBecameVisible() => Forward<IBecameVisibleHandler>(module => module.OnBecameVisible());

    public void OnBecameInvisible() => Forward<IBecameInvisibleHandler>(module => module.OnBecameInvisible());

    public void OnPreRender() => Forward<IPreRenderHandler>(module => module.OnPreRender());

    public void OnRenderObject() => Forward<IRenderObjectHandler>(module => module.OnRenderObject());

    public void OnPostRender() => Forward<IPostRenderHandler>(module => module.OnPostRender());

    public void OnRenderImage(Texture src, Texture dest) =>
        Forward<IRenderImageHandler>(module => module.OnRenderImage(src, dest));

    /// <summary>
    /// The handler type both selects the modules and types the call: Update asks for
    /// IUpdateHandler, so a module with only ILateUpdateHandler is not called.
    /// </summary>
    private void Forward<THandler>(Action<THandler> call)
    {
        if (!ProxySceneEvents)
            return;
        // By index: a handler may install another module.
        var modules = moduleGetter.GetAll<THandler>();
        // Count is read again before each step, so a list that grows during the loop is followed
        // to its new end.
        for (int i = 0; i < modules.Count; i++)
            call((THandler)modules[i]);
    }
}
