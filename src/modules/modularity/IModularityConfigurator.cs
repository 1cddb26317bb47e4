using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Com.QuillMoor.Core.Engine.Module.SceneEventDispatcher;

namespace Com.QuillMoor.Core.Engine.Module.Api;

/// <summary>
/// The collaborators of the module system; the three faces of the registry can be replaced only while it is empty.
/// </summary>
public interface IModularityConfigurator
{
    IModuleRegisterer ModuleRegisterer { get; set; }

    IModuleUnregisterer ModuleUnregisterer { get; set; }

    IModuleGetter ModuleGetter { get; set; }

    IModuleLifeCycleProxy ModuleLifeCycleProxy { get; set; }

    ISceneLifeCycleProxy SceneLifeCycleProxy { get; set; }

    ISceneDispatcherManager SceneDispatcherManager { get; set; }
}
