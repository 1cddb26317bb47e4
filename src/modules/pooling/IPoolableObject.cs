namespace Com.Quillmoor.Core.ObjectPool;

/// <summary>An object that knows the pool it belongs to.</summary>
public interface IPoolableObject<T> where T : class
{
    ObjectPool<T>? ParentPool { get; set; }

    /// <summary>From now on the object does not return to its pool.</summary>
    void Destroy();
}
