namespace Com.QuillMoor.Core.Engine.Module.Api.LifeCycle.Game;

/// <summary>Is called once in every frame.</summary>
public interface IUpdateHandler : ILifeCycle
{
    void Update();
}

/// <summary>Is called once in every frame, after all updates.</summary>
public interface ILateUpdateHandler : ILifeCycle
{
    void LateUpdate();
}

/// <summary>All events of a frame.</summary>
public interface ISceneGameCycle : IUpdateHandler, ILateUpdateHandler;
