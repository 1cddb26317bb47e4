namespace ORV.Services;

/// <summary>Hands out copies of short-lived templates again and again: a copy is free while it is switched off.</summary>
public class PoolingService
{
    private readonly Dictionary<GameObject, Pool> _pools = [];
    private InstantiationService _instantiationService = null!;

    [Inject]
    public void AfterInject(InstantiationService instantiationService) => _instantiationService = instantiationService;

    /// <summary>The pool lives until its last holder releases it. A copy that is not activated still counts as free.</summary>
    public GameObject GetOrCreate(GameObject prefab, EngineObject poolHolder, bool activate = true)
    {
        if (!_pools.TryGetValue(prefab, out var pool))
            _pools[prefab] = pool = new Pool();
        pool.Holders.Add(poolHolder);

        // A copy dies with whatever parent or scene its user has put it in.
        pool.Copies.RemoveAll(static copy => !copy.Exists());
        if (pool.Copies.Find(static copy => !copy.ActiveSelf) is { } free)
        {
            free.SetActive(activate);
            return free;
        }

        var made = _instantiationService.InstantiatePrefab(prefab, activate);
        pool.Copies.Add(made);
        return made;
    }

    public GameObject GetOrCreate(
        GameObject prefab,
        Vector3 position,
        Quaternion rotation,
        EngineObject holder,
        bool activate = true)
    {
        var copy = GetOrCreate(prefab, holder, activate);
        copy.Transform.Position = position;
        copy.Transform.Rotation = rotation;
        return copy;
    }

    public void ReleasePool(GameObject prefab, EngineObject poolHolder)
    {
        if (!_pools.TryGetValue(prefab, out var pool) || !pool.Holders.Remove(poolHolder) || pool.Holders.Count > 0)
            return;

        _pools.Remove(prefab);
        DestroyPool(pool.Copies);
    }

    public void ReleasePools(EngineObject poolHolder)
    {
        foreach (var prefab in _pools.Keys.ToList())
            ReleasePool(prefab, poolHolder);
    }

    public void DestroyPool(List<GameObject> pool)
    {
        foreach (var copy in Enumerable.Reverse(pool))
            _instantiationService.DestroyInstance(copy);
        pool.Clear();
    }

    private sealed class Pool
    {
        public List<GameObject> Copies { get; } = [];

        public HashSet<EngineObject> Holders { get; } = [];
    }
}
