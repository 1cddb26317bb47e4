namespace Com.Quillmoor.Core.ObjectPool;

/// <summary>An object that returns to its pool when its holder lets go of it with <see cref="Dispose"/>.</summary>
public class PoolableObject : IPoolableObject<PoolableObject>, IDisposable
{
    public ObjectPool<PoolableObject>? ParentPool { get; set; }

    public bool IsDestroyed { get; private set; }

    public void Destroy() => IsDestroyed = true;

    /// <summary>An object that is destroyed, or that its pool refuses, leaves the pool for good.</summary>
    public void Dispose()
    {
        if (IsDestroyed || ParentPool?.AddObject(this) != true)
            ParentPool = null;
    }
}
