namespace ORV.UI;

/// <summary>Hands out copies of a template as its children and takes them back for the next use, last in, first out.</summary>
public sealed class ObjectPool : Component
{
    public GameObject? PooledObject;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    private readonly Stack<GameObject> _pool = [];

    public GameObject AcquirePooled()
    {
        if (!_pool.TryPop(out var instance))
        {
            instance = _instantiationService.InstantiatePrefabAsChild(PooledObject, GameObject)
                ?? throw new InvalidOperationException($"{this} has no {nameof(PooledObject)}.");
        }

        instance.SetActive(true);
        return instance;
    }

    /// <summary>Shows one child for each item. Those that are there stay on, so a finger on one keeps its press.</summary>
    public void Show<TView, TItem>(IEnumerable<TItem> items, Action<TView, TItem> fill)
        where TView : Component
    {
        int used = 0;
        foreach (var item in items)
        {
            bool isThere = used < Transform.ChildCount && Transform.GetChild(used).GameObject.ActiveSelf;
            fill((isThere ? Transform.GetChild(used).GameObject : AcquirePooled()).RequireComponent<TView>(), item);
            used++;
        }

        ReleaseChildren(from: used);
    }

    public void ReleasePooled(GameObject instance)
    {
        if (_pool.Contains(instance))
            return;

        instance.SetActive(false);
        _pool.Push(instance);
    }

    /// <summary>The last child first, so that they are handed out again in their order.</summary>
    public void ReleaseChildren(int from = 0)
    {
        for (int i = Transform.ChildCount - 1; i >= from; i--)
            ReleasePooled(Transform.GetChild(i).GameObject);
    }
}
