namespace Com.Quillmoor.Core.ObjectPool;

/// <summary>Keeps idle objects for the next use, last in, first out; what it has handed out it forgets.</summary>
public sealed class ObjectPool<T>(ObjectPoolType type) where T : class
{
    private readonly Stack<T> _stack = new();
    private int _maxElements;

    public delegate T? PoolObjectFactoryMethod();

    /// <summary>Makes new objects; without one the constructor without arguments does.</summary>
    public PoolObjectFactoryMethod? FactoryMethod { get; set; }

    /// <summary>The waiting objects, the next to be handed out first.</summary>
    public IReadOnlyCollection<T> Stack => _stack;

    public int Count => _stack.Count;

    public bool IsDestroyed { get; private set; }

    /// <summary>Fills an empty pool, also a destroyed one. A fixed size can be set only once.</summary>
    public bool Initialize(int numElements)
    {
        if (Count != 0 || (type == ObjectPoolType.FixedSize && _maxElements != 0))
            return false;
        for (int i = 0; i < numElements; i++)
            _stack.Push(CreatePoolObject() ?? throw new InvalidOperationException($"The factory made no {typeof(T).Name}."));
        _maxElements = numElements;
        IsDestroyed = false;
        return true;
    }

    public T? GetObject()
    {
        if (IsDestroyed)
            return null;
        if (_stack.TryPop(out var waiting))
            return waiting;
        bool mayCreate = type == ObjectPoolType.AutoExpand || (type == ObjectPoolType.FixedSize && _maxElements > 0);
        return mayCreate ? CreatePoolObject() : null;
    }

    /// <summary>False when the pool is destroyed or full.</summary>
    public bool AddObject(T? poolObject)
    {
        if (poolObject is null || IsDestroyed || (type == ObjectPoolType.FixedSize && Count >= _maxElements))
            return false;
        _stack.Push(poolObject);
        return true;
    }

    /// <summary>Drops the waiting objects, without destroying them, and takes no more.</summary>
    public void Destroy()
    {
        _stack.Clear();
        IsDestroyed = true;
    }

    private T? CreatePoolObject() => FactoryMethod is null ? Activator.CreateInstance<T>() : FactoryMethod();
}
