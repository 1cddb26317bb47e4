using Com.QuillMoor.Core.Engine.Module.Api;

namespace Com.QuillMoor.Core.Engine.Module;

/// <summary>Keeps the modules that installed ones need and nobody has installed, and installs them level by level.</summary>
internal sealed class TransitiveDependenciesManager(IModularityConfigurator configurator)
{
    private readonly List<Type> _missing = [];

    public void RemoveFromTransitiveDependency(Type type) => _missing.Remove(type);

    public void AddMissingDependencies(IEnumerable<Type> types)
    {
        foreach (var type in types)
        {
            if (!configurator.ModuleGetter.Contains(type) && !_missing.Contains(type))
                _missing.Add(type);
        }
    }

    /// <summary>Each install takes its own class off the list and puts what it needs at the end.</summary>
    public void InstallTransitiveDependencies(Action<Type> install)
    {
        while (_missing.Count > 0)
            install(_missing[0]);
    }
}
