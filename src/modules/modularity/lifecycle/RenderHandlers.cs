namespace Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Scene;

/// <summary>Hears that a camera is about to draw the module system's object.</summary>
public interface IWillRenderObjectHandler : ILifeCycle
{
    void OnWillRenderObject();
}

/// <summary>Hears that a camera is about to choose what it draws.</summary>
public interface IPreCullHandler : ILifeCycle
{
    void OnPreCull();
}

/// <summary>Hears that a camera has begun to see the module system's object.</summary>
public interface IBecameVisibleHandler : ILifeCycle
{
    void OnBecameVisible();
}

/// <summary>Hears that no camera sees the module system's object any more.</summary>
public interface IBecameInvisibleHandler : ILifeCycle
{
    void OnBecameInvisible();
}

/// <summary>Hears that a camera is about to draw.</summary>
public interface IPreRenderHandler : ILifeCycle
{
    void OnPreRender();
}

/// <summary>Hears that a camera has drawn the scene.</summary>
public interface IRenderObjectHandler : ILifeCycle
{
    void OnRenderObject();
}

/// <summary>Hears that a camera has finished.</summary>
public interface IPostRenderHandler : ILifeCycle
{
    void OnPostRender();
}

/// <summary>Gets the finished picture and the target that it goes to.</summary>
public interface IRenderImageHandler : ILifeCycle
{
    void OnRenderImage(Texture src, Texture dest);
}

/// <summary>All events of drawing.</summary>
public interface ISceneSceneCycle
    : IWillRenderObjectHandler, IPreCullHandler, IBecameVisibleHandler, IBecameInvisibleHandler,
      IPreRenderHandler, IRenderObjectHandler, IPostRenderHandler, IRenderImageHandler;
