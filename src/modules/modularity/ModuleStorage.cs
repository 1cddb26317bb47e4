/*
 * Stores each module under its runtime class and also in one list for each event interface it
 * implements. Registering fills both indexes and unregistering clears both, so they must change
 * together. Lookups by class use the first, and GetAll serves the lists of the second.
 */
using System.Reflection;
using Com.QuillMoor.Core.Engine.Module.Api;
using Com.QuillMoor.Core.Engine.Module.Api.LifeCycle;
using Package.Engine;

namespace Com.QuillMoor.Core.Engine.Module.Data;

/// <summary>The record of one installed module.</summary>
public sealed record ModuleRefence(ModuleVersion Version, IModule Instance);

/// <summary>The registry of installed modules, by exact class and by the events they handle.</summary>
public sealed class ModuleStorage : IModuleRegisterer, IModuleUnregisterer, IModuleGetter
{
    /// <summary>
    /// Lets an exception from a module's constructor, such as a missing version file, come out as
    /// itself and not inside a TargetInvocationException.
    /// </summary>
    private const BindingFlags Construction = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DoNotWrapExceptions;

    private readonly Dictionary<Type, ModuleRefence> _references = [];
    private readonly Dictionary<Type, List<IModule>> _handler = [];

    public T Register<T>() where T : class, IModule, new() => (T)Register(typeof(T));

    public T Register<T>(T instance) where T : class, IModule
    {
        // The runtime class counts, not T, so a module passed as IModule is still found by its own
        // class.
        var type = instance.GetType();
        if (_references.TryGetValue(type, out var earlier))
            return (T)earlier.Instance;

        // Checked before either index changes, so a refused module leaves no trace.
        var version = instance.Version ?? throw new ModularityException(ModularityException.ModuleHasNoVersion, type);
        _references.Add(type, new ModuleRefence(version, instance));
        foreach (var category in type.GetInterfaces().Where(IsCategory))
        {
            _handler.TryAdd(category, []);
            _handler[category].Add(instance);
        }
        return instance;
    }

    public IModule Register(Type type)
    {
        if (!type.IsAssignableTo(typeof(IModule)))
            throw new ModularityException(ModularityException.ModuleTypeIsNotAnIModule, type);
        // The object is built before the lookup; if the class is registered already, the new one
        // is dropped and the earlier one returned.
        return Register((IModule)Activator.CreateInstance(type, Construction, null, null, null)!);
    }

    public T Unregister<T>() where T : class, IModule => (T)Unregister(typeof(T));

    public IModule Unregister(Type type)
    {
        if (!_references.Remove(type, out var reference))
            throw new ModularityException(ModularityException.ModuleNotFound, type);
        // Emptied lists stay in the dictionary, so a list that GetAll handed out earlier keeps
        // following later registrations.
        foreach (var modules in _handler.Values)
            modules.Remove(reference.Instance);
        return reference.Instance;
    }

    public T Get<T>() where T : class, IModule => (T)Get(typeof(T));

    public IModule Get(Type type) =>
        _references.GetValueOrDefault(type)?.Instance
        ?? throw new ModularityException(ModularityException.ModuleNotInstalled, type);

    public bool Contains<T>() => Contains(typeof(T));

    public bool Contains(Type type) => _references.ContainsKey(type);

    public IReadOnlyList<IModule> GetAll<T>() =>
        _handler.TryGetValue(typeof(T), out var modules) ? modules : Array.Empty<IModule>();

    /// <summary>
    /// GetInterfaces includes inherited interfaces, so a module with ISceneGameCycle is also listed
    /// under IUpdateHandler, ILateUpdateHandler and ILifeCycle.
    /// </summary>
    private static bool IsCategory(Type contract) => contract == typeof(IModule) || contract.IsAssignableTo(typeof(ILifeCycle));
}
