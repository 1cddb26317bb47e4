using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;

namespace Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;

/// <summary>A component through which the engine reaches modules, which are plain objects.</summary>
public interface ISceneDispatcher
{
    void Init(ILifeCycle proxy);
}

/// <summary>Passes one group of the engine's callbacks on to a proxy.</summary>
public abstract class SceneDispatcher<TGroup> : Component, ISceneDispatcher where TGroup : class, ILifeCycle
{
    protected TGroup? Proxy { get; private set; }

    public void Init(ILifeCycle proxy) => Proxy = (TGroup)proxy;
}

/// <summary>Passes on focus, pause and quit.</summary>
public sealed class SceneApplicationDispatcher : SceneDispatcher<ISceneApplicationCycle>
{
    protected override void ApplicationFocused(bool hasFocus) => Proxy?.OnApplicationFocus(hasFocus);

    protected override void ApplicationPaused(bool isPaused) => Proxy?.OnApplicationPause(isPaused);

    protected override void ApplicationQuitting() => Proxy?.OnApplicationQuit();
}

/// <summary>Passes on the fixed steps.</summary>
public sealed class SceneBasePhysicDispatcher : SceneDispatcher<ISceneFixedUpdateHandler>
{
    protected override void FixedUpdate() => Proxy?.FixedUpdate();
}

/// <summary>Passes on the frames.</summary>
public sealed class SceneGameDispatcher : SceneDispatcher<ISceneGameCycle>
{
    protected override void Update() => Proxy?.Update();

    protected override void LateUpdate() => Proxy?.LateUpdate();
}
