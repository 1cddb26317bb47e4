/*
 * Decides which dispatcher components the event holder carries, so that the engine calls in only
 * for groups of events that some module wants. AddEvent files a module under each group whose test
 * it passes and adds the missing dispatcher; RemoveEvent takes it out again and drops a dispatcher
 * whose group has emptied. A dispatcher calls the module proxy, not the modules held here, which
 * serve only to tell whether a group is still in use.
 */
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;

namespace Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;

/// <summary>
/// Keeps a dispatcher on the event holder for each group of events, for as long as a module handles one of them.
/// </summary>
public sealed class SceneDispatcherManager(ISceneLifeCycleProxy moduleProxy, GameObject? eventHolder) : ISceneDispatcherManager
{
    /// <summary>
    /// One module may belong to several groups: with IUpdateHandler and IPreCullHandler it keeps
    /// both the game and the drawing dispatcher alive.
    /// </summary>
    private readonly Group[] _groups =
    [
        new(typeof(SceneBasePhysicDispatcher), module => module is ISceneFixedUpdateHandler),
        new(typeof(SceneApplicationDispatcher),
            module => module is IApplicationFocusHandler or IApplicationPauseHandler or IApplicationQuitHandler),
        new(typeof(SceneGameDispatcher), module => module is IUpdateHandler or ILateUpdateHandler),
        new(typeof(SceneSceneDispatcher), WantsEventsOfDrawing),
    ];

    public void AddEvent(IModule module)
    {
        foreach (var group in _groups.Where(group => group.Serves(module)))
        {
            // Recorded before the holder is checked, so membership is right even when no
            // dispatcher can be added.
            group.Modules.Add(module);
            if (group.Dispatcher.Exists() || !eventHolder.Exists())
                continue;
            // Until Init has stored the proxy, the dispatcher's callbacks do nothing. Init casts
            // the proxy to the group's interface and throws if it lacks it.
            group.Dispatcher = eventHolder.AddComponent(group.DispatcherType);
            ((ISceneDispatcher)group.Dispatcher).Init(moduleProxy);
        }
    }

    public void RemoveEvent(IModule module)
    {
        foreach (var group in _groups)
        {
            // Does nothing for groups that the module never joined.
            group.Modules.Remove(module);
            if (group.Modules.Count > 0 || !group.Dispatcher.Exists())
                continue;
            // It lives until the frame ends, and must not double the events of a successor that is added before then.
            group.Dispatcher.IsEnabled = false;
            group.Dispatcher.Destroy();
            group.Dispatcher = null;
        }
    }

    private static bool WantsEventsOfDrawing(IModule module) =>
        module is IWillRenderObjectHandler or IPreCullHandler or IBecameVisibleHandler or IBecameInvisibleHandler
            or IPreRenderHandler or IRenderObjectHandler or IPostRenderHandler or IRenderImageHandler;

    private sealed record Group(Type DispatcherType, Predicate<IModule> Serves)
    {
        public HashSet<IModule> Modules { get; } = [];

        public Component? Dispatcher { get; set; }
    }
}
