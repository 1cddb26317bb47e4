namespace SceneEngine;

/// <summary>Shows one of several options, and unfolds a list of all when tapped.</summary>
public class Dropdown : Selectable, IPointerClickHandler
{
    private readonly List<GameObject> _items = [];

    public IReadOnlyList<string> Options { get; private set; } = [];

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
            {
                OnValueChanged.Invoke(field);
            }
        }
    }

    /// <summary>Empty while there are no options.</summary>
    public string SelectedOption => Options.ElementAtOrDefault(Value) ?? "";

    public Signal<int> OnValueChanged { get; } = new();

    public Text? Caption { get; set; }

    /// <summary>A descendant that is active while the list is open. Taps on it that no item takes close the list.</summary>
    public GameObject? List { get; set; }

    /// <summary>An inactive toggle with a text in the list, which is copied for each option.</summary>
    public Toggle? Item { get; set; }

    public bool IsOpen => List.Exists() && List.ActiveSelf;

    public void SetOptions(IEnumerable<string> options)
    {
        Close();
        Options = [.. options];
        Value = Value;
    }

    public void Open()
    {
        if (IsOpen || !List.Exists() || !Item.Exists())
        {
            return;
        }

        for (int index = 0; index < Options.Count; index++)
        {
            _items.Add(CreateItem(Item, index));
        }

        List.SetActive(true);
    }

    public void Close()
    {
        List?.SetActive(false);
        foreach (GameObject item in _items)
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

    protected override void Disabled()
    {
        base.Disabled();
        Close();
    }

    private GameObject CreateItem(Toggle template, int index)
    {
        GameObject item = template.GameObject.Instantiate(template.Transform.Parent);
        item.Name = $"Item {index}: {Options[index]}";
        item.GetComponentInChildren<Text>(includeInactive: true)?.Value = Options[index];

        Toggle toggle = item.GetComponent<Toggle>()!;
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
