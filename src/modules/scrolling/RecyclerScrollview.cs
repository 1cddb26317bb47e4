using Com.Quillmoor.Core.ObjectPool;

namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>A list of any length that has views only for the items in its window and a few beyond each edge.</summary>
/// <remarks>Positions run along the axis from the content's leading edge: content and views have their pivots top left.</remarks>
public sealed class RecyclerScrollview : Component, IDataSetChangeListener
{
    public const int DEFAULT_NUMBER_OF_INVISIBLE_ITEMS = 1;
    public const float DEFAULT_SPACING_BETWEEN_ITEMS = 20;

    public GameObject scrollViewContent = null!;
    public ScrollArea scrollViewRect = null!;
    public RectTransform viewPort = null!;
    public ScrollDirection scrollDirection = ScrollDirection.Vertical;
    public float startPadding;
    public int itemsToCreateOverSize = DEFAULT_NUMBER_OF_INVISIBLE_ITEMS;
    public float spacingBetweenSlots = DEFAULT_SPACING_BETWEEN_ITEMS;

    private readonly Dictionary<int, ObjectPool<GameObject>> _poolsByType = [];

    // The views of the items from _firstIndex on, in the order of the content's children.
    private readonly List<(GameObject View, int Type)> _shown = [];
    private int _firstIndex;

    // The leading edge of each item, and behind them the length of the whole list.
    private float[] _edges = [0];
    private IViewAdapter _adapter = new EmptyViewAdapter();
    private bool _isRebuilding;

    public enum ScrollDirection
    {
        Horizontal = 0,
        Vertical = 1,
    }

    private RectTransform Content => (RectTransform)scrollViewContent.Transform;

    private bool IsVertical => scrollDirection == ScrollDirection.Vertical;

    private int ItemCount => _edges.Length - 1;

    private int LastIndex => _firstIndex + _shown.Count - 1;

    private float WindowLength => IsVertical ? viewPort.Height : viewPort.Width;

    private float WindowStart
    {
        get => IsVertical ? Content.Offset.Y : -Content.Offset.X;
        set => Content.Offset = IsVertical ? Content.Offset with { Y = value } : Content.Offset with { X = -value };
    }

    public void SetAdapter(IViewAdapter adapter)
    {
        ArgumentNullException.ThrowIfNull(adapter);
        _adapter.UnregisterDataSetChangeListener(this);
        DestroyViews();
        _adapter = adapter;
        adapter.RegisterDataSetChangeListener(this);
        OnDataSetInvalidated();
    }

    public void SetToStart() => SetPosition(0);

    public void SetToEnd() => SetPosition(ItemCount - 1);

    /// <summary>
    /// Puts the item at the window's leading edge, or the nearest one before it with which the window stays filled.
    /// </summary>
    public void SetPosition(int itemIndex)
    {
        if (ItemCount == 0)
            return;
        RemoveAllViews();
        _firstIndex = Math.Clamp(itemIndex, 0, ItemCount - 1);
        while (_firstIndex > 0 && _edges[_firstIndex] > _edges[^1] - WindowLength)
            _firstIndex--;
        scrollViewRect.StopMovement();
        WindowStart = _firstIndex == 0 ? 0 : _edges[_firstIndex];
        FillList();
    }

    public void OnDataSetInvalidated()
    {
        _isRebuilding = true;
        RemoveAllViews();
        MeasureItems();
        SetPosition(_firstIndex);
        _isRebuilding = false;
    }

    public void OnDataSetChanged()
    {
        for (int index = _firstIndex; index <= LastIndex; index++)
            OnItemChanged(index);
    }

    public void OnItemChanged(int itemIndex)
    {
        if (HasView(itemIndex))
            _adapter.UpdateView(_shown[itemIndex - _firstIndex].View, itemIndex);
    }

    protected override void Created()
    {
        scrollViewRect.OnValueChanged.AddListener(OnScrollViewValueChanged);

        // What the designer put there as a sample goes; a list that was filled before it was switched on stays.
        foreach (var child in Content.Children.ToArray())
        {
            if (!_shown.Exists(shown => shown.View == child.GameObject))
                child.GameObject.Destroy();
        }
    }

    protected override void Destroyed()
    {
        _adapter.UnregisterDataSetChangeListener(this);
        DestroyPools();
    }

    private void OnScrollViewValueChanged(Vector2 position)
    {
        if (!_isRebuilding)
            FillList();
    }

    private void MeasureItems()
    {
        _edges = new float[_adapter.GetItemCount() + 1];
        _edges[0] = startPadding;
        for (int i = 0; i < ItemCount; i++)
        {
            float size = IsVertical ? _adapter.GetHeightForViewAtPosition(i) : _adapter.GetWidthForViewAtPosition(i);
            _edges[i + 1] = _edges[i] + size + spacingBetweenSlots;
        }
        Content.Size = IsVertical ? Content.Size with { Y = _edges[^1] } : Content.Size with { X = _edges[^1] };
    }

    /// <summary>Takes away before it adds, so that what leaves at one edge serves at the other.</summary>
    private void FillList()
    {
        if (ItemCount == 0)
            return;
        var (first, last) = WantedRange();
        while (_shown.Count > 0 && _firstIndex < first)
        {
            Recycle(0);
            _firstIndex++;
        }
        while (_shown.Count > 0 && LastIndex > last)
            Recycle(_shown.Count - 1);

        if (_shown.Count == 0)
            _firstIndex = first;
        while (LastIndex < last)
            Show(LastIndex + 1, slot: _shown.Count);
        while (_firstIndex > first)
            Show(--_firstIndex, slot: 0);
    }

    /// <summary>The items that touch the window and the spare ones on both sides; never fewer than the spares.</summary>
    private (int First, int Last) WantedRange()
    {
        int spare = itemsToCreateOverSize;
        int first = Math.Max(0, CountEdgesBefore(WindowStart + spacingBetweenSlots) - 1 - spare);
        int last = CountEdgesBefore(MathF.BitIncrement(WindowStart + WindowLength)) - 1 + spare;
        last = Math.Min(ItemCount - 1, Math.Max(last, first + 2 * spare - 1));
        return (Math.Max(0, Math.Min(first, last - 2 * spare + 1)), last);
    }

    private int CountEdgesBefore(float position)
    {
        int found = Array.BinarySearch(_edges, position);
        return found < 0 ? ~found : found;
    }

    private bool HasView(int itemIndex) => itemIndex >= _firstIndex && itemIndex <= LastIndex;

    private void Show(int itemIndex, int slot)
    {
        int type = _adapter.GetViewTypeAtPosition(itemIndex);
        var view = PoolOf(type).GetObject() ?? throw new InvalidOperationException($"The adapter made no view of type {type}.");
        _shown.Insert(slot, (view, type));

        var place = view.Transform;
        place.SetParent(Content, keepWorldPlacement: false);
        place.SetSiblingIndex(slot);
        place.LocalScale = Vector3.One;
        place.LocalPosition = IsVertical
            ? new Vector3(place.LocalPosition.X, -_edges[itemIndex], 0)
            : new Vector3(_edges[itemIndex], place.LocalPosition.Y, 0);
        _adapter.UpdateView(view, itemIndex);
        view.SetActive(true);
    }

    private void Recycle(int slot)
    {
        var (view, type) = _shown[slot];
        _shown.RemoveAt(slot);
        view.SetActive(false);
        view.Transform.SetParent(null, keepWorldPlacement: false);
        PoolOf(type).AddObject(view);
    }

    private void RemoveAllViews()
    {
        while (_shown.Count > 0)
            Recycle(_shown.Count - 1);
    }

    private ObjectPool<GameObject> PoolOf(int viewType)
    {
        if (!_poolsByType.TryGetValue(viewType, out var pool))
            _poolsByType[viewType] = pool = CreatePool(viewType);
        return pool;
    }

    private ObjectPool<GameObject> CreatePool(int viewType) =>
        new(ObjectPoolType.AutoExpand) { FactoryMethod = () => _adapter.CreateView(viewType) };

    /// <summary>Another adapter may use other templates under the same view types.</summary>
    private void DestroyViews()
    {
        RemoveAllViews();
        DestroyPools();
    }

    private void DestroyPools()
    {
        foreach (var pool in _poolsByType.Values)
        {
            foreach (var view in pool.Stack)
                view.Destroy();
            pool.Destroy();
        }
        _poolsByType.Clear();
    }
}
