namespace Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Application;

/// <summary>Hears when the window gains or loses the focus.</summary>
public interface IApplicationFocusHandler : ILifeCycle
{
    void OnApplicationFocus(bool focusStatus);
}

/// <summary>Hears when the application is sent to the background or comes back.</summary>
public interface IApplicationPauseHandler : ILifeCycle
{
    void OnApplicationPause(bool pauseStatus);
}

/// <summary>Hears that the application is about to quit.</summary>
public interface IApplicationQuitHandler : ILifeCycle
{
    void OnApplicationQuit();
}

/// <summary>All events of the application.</summary>
public interface ISceneApplicationCycle : IApplicationFocusHandler, IApplicationPauseHandler, IApplicationQuitHandler;
