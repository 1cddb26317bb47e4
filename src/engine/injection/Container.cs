using System.Reflection;

namespace SceneEngine;

/// <summary>Makes one instance of each bound class and hands them to each other, in circles if need be.</summary>
public sealed class Container : IDisposable
{
    private readonly List<Binding> _bindings = [];
    private readonly Dictionary<Type, List<Binding>> _byContract = [];
    private readonly Queue<object> _awaitingInjection = [];
    private readonly List<ITickable> _tickables = [];
    private readonly List<IFixedTickable> _fixedTickables = [];
    private World? _world;
    private int _builtCount;
    private int _constructorDepth;

    public Container() => BindInstance(this);

    /// <summary>In binding order.</summary>
    public IReadOnlyList<Binding> Bindings => _bindings;

    /// <summary>Binds a class under its own type; its constructor with the most parameters is given what it asks for.</summary>
    public Binding Bind<T>() where T : class => Bind(typeof(T));

    /// <inheritdoc cref="Bind{T}"/>
    public Binding Bind(Type type) => FindOwn(type) ?? Add(new Binding(this, type, () => Construct(type)));

    /// <summary>Binds something ready-made under the type that the call names.</summary>
    public Binding BindInstance<T>(T instance) where T : class =>
        Add(new Binding(this, instance.GetType(), () => instance) { IsGiven = true }).As<T>();

    /// <summary>
    /// Puts something ready-made in the place of whatever is bound under a type, before the container is built.
    /// </summary>
    public Binding Replace<T>(T instance) where T : class
    {
        if (_byContract.Remove(typeof(T), out var replaced))
            _bindings.RemoveAll(replaced.Contains);
        return BindInstance(instance);
    }

    /// <summary>Binds a component on a new object of the active scene.</summary>
    public Binding BindComponent<T>(string? objectName = null) where T : Component, new() =>
        Add(new Binding(this, typeof(T), () => new GameObject(objectName ?? typeof(T).Name).AddComponent<T>()));

    /// <summary>
    /// Creates the eager bindings, initialises them in binding order, and lets the world tick them.
    /// Called again, it does the same for what was bound since.
    /// </summary>
    public void Build()
    {
        if (_world is null)
            (_world = World.Current).Containers.Add(this);

        var fresh = _bindings[_builtCount..];
        _builtCount = _bindings.Count;
        object[] instances = [.. fresh.Where(binding => binding.IsEager).Select(InstanceOf).Distinct()];
        _tickables.AddRange(instances.OfType<ITickable>());
        _fixedTickables.AddRange(instances.OfType<IFixedTickable>());
        foreach (var initializable in instances.OfType<IInitializable>())
            Guard.Run(initializable.Initialize, initializable);
    }

    public bool Has<T>() => _byContract.ContainsKey(typeof(T));

    public T Resolve<T>() where T : class => (T)Resolve(typeof(T));

    /// <summary>
    /// The one instance bound under a type; for an array or a list type, all instances of its items, in binding order.
    /// </summary>
    public object Resolve(Type contract) => Resolve(contract, askedBy: null);

    /// <summary>Makes and injects a new object of a class that need not be bound.</summary>
    public T Create<T>() where T : class
    {
        var created = (T)Construct(typeof(T));
        Inject(created);
        return created;
    }

    /// <summary>Fills the marked members of one object.</summary>
    public void Inject(object target)
    {
        foreach (var member in InjectionPoints.Of(target.GetType()))
        {
            if (member is FieldInfo field)
                field.SetValue(target, Resolve(field.FieldType, target.GetType()));
            else if (member is MethodInfo method)
                method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, ArgumentsFor(method), null);
        }
    }

    /// <summary>
    /// Injects every component of a tree, children before parents, inactive ones included. One that fails is logged.
    /// </summary>
    public void InjectHierarchy(GameObject root)
    {
        using var components = ScratchList<Component>.Rent();
        CollectChildrenFirst(root, components.Items);
        foreach (var component in components.Items)
        {
            if (component.Exists())
                Guard.Run<object>(Inject, component, component);
        }
    }

    /// <summary>Stops the ticking and disposes of what the container has made, in binding order.</summary>
    public void Dispose()
    {
        _world?.Containers.Remove(this);
        _tickables.Clear();
        _fixedTickables.Clear();
        var made =
            _bindings.Where(binding => !binding.IsGiven).Select(binding => binding.Instance).OfType<IDisposable>().ToList();
        _bindings.Clear();
        _builtCount = 0;
        made.ForEach(disposable => Guard.Run(disposable.Dispose, disposable));
    }

    internal void List(Binding binding, Type contract)
    {
        if (!_byContract.TryGetValue(contract, out var bindings))
            _byContract[contract] = bindings = [];
        if (!bindings.Contains(binding))
            bindings.Add(binding);
    }

    internal void Tick()
    {
        for (int i = 0; i < _tickables.Count; i++)
        {
            var ticked = _tickables[i];
            Guard.Run(static tickable => tickable.Tick(), ticked, ticked);
            _world?.Meter?.Lap(ticked);
        }
    }

    internal void FixedTick()
    {
        for (int i = 0; i < _fixedTickables.Count; i++)
            Guard.Run(static tickable => tickable.FixedTick(), _fixedTickables[i], _fixedTickables[i]);
    }

    private Binding? FindOwn(Type type) => _byContract.GetValueOrDefault(type)?.Find(binding => binding.Type == type);

    private Binding Add(Binding binding)
    {
        _bindings.Add(binding);
        List(binding, binding.Type);
        return binding;
    }

    private object Resolve(Type contract, Type? askedBy)
    {
        var bindings = _byContract.GetValueOrDefault(contract);
        if (bindings is [var only])
            return InstanceOf(only);
        if (bindings is null && Sequences.ItemTypeOf(contract) is { } itemType)
            return Sequences.Create(contract, InstancesOf(itemType));

        string problem = bindings is null ? "is not bound" : $"is bound {bindings.Count} times";
        throw new InvalidOperationException(
            $"{contract.Name} {problem}{(askedBy is null ? "" : $"; {askedBy.Name} asks for it")}.");
    }

    private List<object?> InstancesOf(Type contract) => [.. (_byContract.GetValueOrDefault(contract) ?? []).Select(InstanceOf)];

    /// <summary>Construct, register, then inject; injection waits until the outermost constructor has returned.</summary>
    private object InstanceOf(Binding binding)
    {
        if (binding.Instance is { } known)
            return known;
        if (binding.IsUnderConstruction)
        {
            throw new InvalidOperationException(
                $"The constructor of {binding.Type.Name} needs itself, by way of other constructors.");
        }

        binding.IsUnderConstruction = true;
        _constructorDepth++;
        try
        {
            binding.Instance = binding.Create();
        }
        finally
        {
            binding.IsUnderConstruction = false;
            _constructorDepth--;
        }

        if (!binding.IsGiven)
            _awaitingInjection.Enqueue(binding.Instance);
        while (_constructorDepth == 0 && _awaitingInjection.TryDequeue(out object? waiting))
            Inject(waiting);
        return binding.Instance;
    }

    internal object Construct(Type type)
    {
        var constructor = type.GetConstructors().MaxBy(candidate => candidate.GetParameters().Length)
            ?? throw new InvalidOperationException($"{type.Name} has no public constructor.");
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, ArgumentsFor(constructor), null);
    }

    /// <summary>A parameter with a default value keeps it where nothing is bound.</summary>
    private object?[] ArgumentsFor(MethodBase method) => Array.ConvertAll(method.GetParameters(), parameter =>
        parameter.HasDefaultValue && !_byContract.ContainsKey(parameter.ParameterType)
            ? parameter.DefaultValue
            : Resolve(parameter.ParameterType, method.DeclaringType));

    private static void CollectChildrenFirst(GameObject parent, List<Component> components)
    {
        foreach (var child in parent.Transform.Children)
            CollectChildrenFirst(child.GameObject, components);
        components.AddRange(parent.Components);
    }
}
