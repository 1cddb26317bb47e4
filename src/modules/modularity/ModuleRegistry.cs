namespace Com.QuillMoor.Core.Engine.Module.Api;

/// <summary>Adds modules to the registry; a class that is there already keeps its first object, which is returned.</summary>
public interface IModuleRegisterer
{
    T Register<T>() where T : class, IModule, new();

    T Register<T>(T instance) where T : class, IModule;

    IModule Register(Type type);
}

/// <summary>Takes modules out of the registry by their exact class.</summary>
public interface IModuleUnregisterer
{
    T Unregister<T>() where T : class, IModule;

    IModule Unregister(Type type);
}

/// <summary>Finds modules by their exact class, or all of them that handle an event.</summary>
public interface IModuleGetter
{
    T Get<T>() where T : class, IModule;

    IModule Get(Type type);

    bool Contains<T>();

    bool Contains(Type type);

    /// <summary>The live list of the modules that are a <typeparamref name="T"/>, in the order of their registration.</summary>
    IReadOnlyList<IModule> GetAll<T>();
}
