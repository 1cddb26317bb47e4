using Com.QuillMoor.Core.Engine.Module.Api;

namespace Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;

/// <summary>Sees to it that the events which a module handles are listened for.</summary>
public interface ISceneDispatcherManager
{
    void AddEvent(IModule module);

    void RemoveEvent(IModule module);
}
