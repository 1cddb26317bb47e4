using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;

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

/// <summary>Passes on the moments of drawing.</summary>
public sealed class SceneSceneDispatcher : SceneDispatcher<ISceneSceneCycle>, IDrawingListener
{
    public void BeforeCulling() => Proxy?.OnPreCull();

    public void BecameVisible() => Proxy?.OnBecameVisible();

    public void WillBeDrawn() => Proxy?.OnWillRenderObject();

    public void BeforeDrawing() => Proxy?.OnPreRender();

    public void SceneDrawn() => Proxy?.OnRenderObject();

    public void AfterDrawing() => Proxy?.OnPostRender();

    public void FinishImage(Texture picture, Texture target) => Proxy?.OnRenderImage(picture, target);

    public void BecameInvisible() => Proxy?.OnBecameInvisible();
}
