namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>An adapter for a list of data in which every item is shown by a copy of the same template.</summary>
public abstract class AbstractPrefabBasedViewAdapter<TData, TView>(GameObject prefab, IReadOnlyList<TData>? data)
    : AbstractViewAdapter where TView : Component
{
    private readonly Vector2 _itemSize = ((RectTransform)prefab.Transform).Rect.Size;

    protected IReadOnlyList<TData> Data { get; private set; } = data ?? [];

    public void UpdateData(IReadOnlyList<TData>? newData)
    {
        Data = newData ?? [];
        NotifyDataSetInvalidated();
    }

    public override int GetItemCount() => Data.Count;

    public override GameObject CreateView(int viewType)
    {
        var view = InstantiateObject(prefab, viewType);
        view.Transform.LocalScale = Vector3.One;
        view.SetActive(true);
        return view;
    }

    public override void UpdateView(GameObject view, int itemIndex) =>
        SetViewData(view.RequireComponent<TView>(), Data[itemIndex]);

    public override int GetViewTypeAtPosition(int itemIndex) => 0;

    public override float GetWidthForViewAtPosition(int itemIndex) => _itemSize.X;

    public override float GetHeightForViewAtPosition(int itemIndex) => _itemSize.Y;

    protected abstract void SetViewData(TView view, TData item);

    /// <summary>Views that need injection override this.</summary>
    protected virtual GameObject InstantiateObject(GameObject template, int viewType) => template.Instantiate();
}
