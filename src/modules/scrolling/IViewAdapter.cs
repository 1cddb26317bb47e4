namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>Knows the items of a recycling list, makes views for them and fills those.</summary>
public interface IViewAdapter
{
    int GetItemCount();

    /// <summary>The view may have shown another item before.</summary>
    void UpdateView(GameObject view, int itemIndex);

    GameObject? CreateView(int viewType);

    /// <summary>Only views of the same type stand in for each other.</summary>
    int GetViewTypeAtPosition(int itemIndex);

    float GetWidthForViewAtPosition(int itemIndex);

    float GetHeightForViewAtPosition(int itemIndex);

    void NotifyDataSetInvalidated();

    void NotifyDataSetChanged();

    void NotifyItemChanged(int itemIndex);

    void RegisterDataSetChangeListener(IDataSetChangeListener listener);

    void UnregisterDataSetChangeListener(IDataSetChangeListener listener);
}

/// <summary>Hears from an adapter what has become of its items.</summary>
public interface IDataSetChangeListener
{
    /// <summary>The items show something else; their number, types and sizes are the same.</summary>
    void OnDataSetChanged();

    /// <summary>Anything may have changed.</summary>
    void OnDataSetInvalidated();

    void OnItemChanged(int itemIndex);
}
