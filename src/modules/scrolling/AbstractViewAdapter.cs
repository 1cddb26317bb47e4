namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>The base of adapters: it keeps the listeners.</summary>
public abstract class AbstractViewAdapter : IViewAdapter
{
    private readonly HashSet<IDataSetChangeListener> _listeners = [];

    public abstract int GetItemCount();

    public abstract void UpdateView(GameObject view, int itemIndex);

    public abstract GameObject? CreateView(int viewType);

    public abstract int GetViewTypeAtPosition(int itemIndex);

    public abstract float GetWidthForViewAtPosition(int itemIndex);

    public abstract float GetHeightForViewAtPosition(int itemIndex);

    public virtual void NotifyDataSetInvalidated() => Notify(listener => listener.OnDataSetInvalidated());

    public virtual void NotifyDataSetChanged() => Notify(listener => listener.OnDataSetChanged());

    public virtual void NotifyItemChanged(int itemIndex) => Notify(listener => listener.OnItemChanged(itemIndex));

    public virtual void RegisterDataSetChangeListener(IDataSetChangeListener listener) => _listeners.Add(listener);

    public virtual void UnregisterDataSetChangeListener(IDataSetChangeListener listener) => _listeners.Remove(listener);

    private void Notify(Action<IDataSetChangeListener> tell)
    {
        foreach (var listener in _listeners)
            tell(listener);
    }
}
