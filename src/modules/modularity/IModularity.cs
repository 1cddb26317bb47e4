namespace Com.QuillMoor.Core.Engine.Module.Api;

/// <summary>The module system as its users see it: install, initialise once, then get.</summary>
public interface IModularity
{
    /// <summary>Raised at the end of each <see cref="Initialize"/>.</summary>
    event Action? OnReady;

    bool IsReady { get; }

    T Install<T>() where T : class, IModule, new();

    /// <summary>Installs an object that the caller made; null has one made.</summary>
    T Install<T>(T? instance) where T : class, IModule;

    T Uninstall<T>() where T : class, IModule;

    /// <summary>The module of exactly this class.</summary>
    T Get<T>() where T : class, IModule;

    /// <summary>Installs missing dependencies, has every module verify its own, and lets the engine's events through.</summary>
    void Initialize();
}
