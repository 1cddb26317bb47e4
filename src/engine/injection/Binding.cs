namespace SceneEngine;

/// <summary>One class in a container: its single instance, and the types under which that is found.</summary>
public sealed class Binding
{
    private static readonly Type[] LifeContracts =
        [typeof(IInitializable), typeof(ITickable), typeof(IFixedTickable), typeof(IDisposable)];

    private readonly Container _container;

    internal Binding(Container container, Type type, Func<object> create)
    {
        _container = container;
        Type = type;
        Create = create;
        IsEager = LifeContracts.Any(type.IsAssignableTo);
    }

    public Type Type { get; }

    internal Func<object> Create { get; private set; }

    internal object? Instance { get; set; }

    /// <summary>The instance came from outside: it is neither injected nor disposed of here.</summary>
    internal bool IsGiven { get; init; }

    internal bool IsEager { get; private set; }

    internal bool IsUnderConstruction { get; set; }

    /// <summary>Lets it be found as an interface or base class too.</summary>
    public Binding As<TContract>()
    {
        if (!Type.IsAssignableTo(typeof(TContract)))
            throw new ArgumentException($"{Type.Name} is no {typeof(TContract).Name}.");
        _container.List(this, typeof(TContract));
        return this;
    }

    public Binding AsAllInterfaces()
    {
        foreach (var contract in Type.GetInterfaces())
            _container.List(this, contract);
        return this;
    }

    /// <summary>Has a derived class made in its place, with the same contracts and the same place in the order.</summary>
    public Binding To<TSubstitute>() where TSubstitute : class
    {
        if (!typeof(TSubstitute).IsAssignableTo(Type))
            throw new ArgumentException($"{typeof(TSubstitute).Name} is no {Type.Name}.");
        if (Instance is not null)
            throw new InvalidOperationException($"{Type.Name} has been made already.");
        Create = () => _container.Construct(typeof(TSubstitute)) switch
        {
            Component component => new GameObject(Type.Name).AddComponent(component),
            var plain => plain,
        };
        return this;
    }

    /// <summary>Creates it when the container is built, even if nobody asks. Classes with a life contract always are.</summary>
    public Binding Eager()
    {
        IsEager = true;
        return this;
    }
}
