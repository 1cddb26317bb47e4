namespace SceneEngine;

/// <summary>Shows one of several options, and unfolds a list of all when tapped.</summary>
public class Dropdown : Selectable, IPointerClickHandler
{
    private readonly List<GameObject> _items = [];

    [Designer]
    private List<string> _options = [];

    public IReadOnlyList<string> Options => _options;

    /// <summary>The index of the chosen option.</summary>
    public int Value
    {
        get;
        set
        {
            int before = field;
            field = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            Caption?.Value = SelectedOption;
            if (field != before)
                OnValueChanged.Invoke(field);
        }
    }

    /// <summary>Empty while there are no options.</summary>
    public string SelectedOption => Options.ElementAtOrDefault(Value) ?? "";

    public Signal<int> OnValueChanged { get; } = new();

    public Text? Caption { get; set; }

    /// <summary>A descendant that is active while the list is open. Taps on it that no item takes close the list.</summary>
    public RectTransform? List { get; set; }

    /// <summary>An inactive toggle with a text in the list, which is copied for each option.</summary>
    public Toggle? Item { get; set; }

    public bool IsOpen => List.Exists() && List.GameObject.ActiveSelf;

    public void SetOptions(IEnumerable<string> options)
    {
        Close();
        _options = [.. options];
        Value = Value;
    }

    public void Open()
    {
        if (IsOpen || !List.Exists() || !Item.Exists())
            return;

        for (int index = 0; index < Options.Count; index++)
            _items.Add(CreateItem(Item, index));

        List.GameObject.SetActive(true);
        Unfold(List, upwards: false);
        Unfold(List, upwards: List.ScreenRect.Y < 0);
    }

    public void Close()
    {
        List?.GameObject.SetActive(false);
        foreach (var item in _items)
        {
            item.SetActive(false);
            item.Destroy();
        }

        _items.Clear();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsOpen)
        {
            Close();
        }
        else if (IsUsable)
        {
            Open();
        }
    }

    protected override void Enabled()
    {
        base.Enabled();
        Caption?.Value = SelectedOption;
    }

    protected override void Disabled()
    {
        base.Disabled();
        Close();
    }

    private static void Unfold(RectTransform list, bool upwards)
    {
        list.Anchor = list.Anchor.Pin(1, upwards ? 1 : 0);
        list.Pivot = list.Pivot with { Y = upwards ? 0 : 1 };
        list.RebuildLayout();
    }

    private GameObject CreateItem(Toggle template, int index)
    {
        var item = template.GameObject.Instantiate(template.Transform.Parent);
        item.Name = $"Item {index}: {Options[index]}";
        item.GetComponentInChildren<Text>(includeInactive: true)?.Value = Options[index];

        var toggle = item.GetComponent<Toggle>()!;
        toggle.SetWithoutNotify(index == Value);
        toggle.OnValueChanged.AddListener(_ =>
        {
            Close();
            Value = index;
        });
        item.SetActive(true);
        return item;
    }
}
