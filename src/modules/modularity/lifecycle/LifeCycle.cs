using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;

namespace Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;

/// <summary>Marks the interfaces through which a module hears of the engine's events.</summary>
public interface ILifeCycle;

/// <summary>Hears of every fixed step.</summary>
public interface ISceneFixedUpdateHandler : ILifeCycle
{
    void FixedUpdate();
}

/// <summary>Would draw immediate-mode widgets; the module system attaches no dispatcher for it.</summary>
public interface ISceneGUICycle : ILifeCycle
{
    void OnGUI();
}

/// <summary>Takes modules through install, verification and uninstall.</summary>
public interface IModuleLifeCycleProxy : ILifeCycle
{
    void Install(IModule module);

    void VerifyDependencies();

    void Uninstall(IModule module);
}

/// <summary>Hears every event of the engine on behalf of the modules.</summary>
public interface ISceneLifeCycleProxy : ISceneFixedUpdateHandler, ISceneApplicationCycle, ISceneGameCycle, ISceneSceneCycle
{
    /// <summary>Events are dropped while this is false.</summary>
    bool ProxySceneEvents { get; set; }
}
