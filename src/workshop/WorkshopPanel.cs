/*
 * Shows the Workbench's names in a small pool of row buttons and drives the bench by calling its
 * Update every frame. Find filters the names into _found, and ScrollTo maps a window of that list,
 * starting at _first, onto the rows. Clicks and keys call Bench.Show; Update later notices the new
 * Shown and scrolls to it. Bench must be set before the first Update.
 */
namespace ORV.Workshop;

/// <summary>The list beside the picture, searched by typing and leafed through by key, and what is wrong, over it.</summary>
public sealed class WorkshopPanel : Component, IScrollHandler
{
    /// <summary>How much wider than the picture a window must be to show the list, too.</summary>
    public const float Widening = (1920 + Width) / 1920;

    /// <summary>
    /// Measured against a picture 1920 wide, so Widening is 2460 / 1920 = 1.28125.
    /// </summary>
    private const float Width = 540;
    private const float RowHeight = 40;

    public RectTransform List = null!;
    public RectTransform Rows = null!;
    public Button RowTemplate = null!;
    public InputField Search = null!;
    public Text Count = null!;
    public GameObject Problem = null!;
    public Text ProblemText = null!;

    private readonly List<Button> _rows = [];
    private IReadOnlyList<string> _names = [];
    private IReadOnlyList<string> _found = [];
    private string _followed = "";
    /// <summary>
    /// The index in _found that the top row shows.
    /// </summary>
    private int _first;
    private bool _wasSearching;

    [Transient]
    public Workbench Bench { get; set; } = null!;

    public void OnScroll(float notches) => ScrollTo(_first - (int)(3 * notches));

    protected override void Started() => Search.OnValueChanged.AddListener(Find);

    protected override void Update()
    {
        // Comes first, so that the names, the choice and the problem read below are current.
        Bench.Update();
        // Compares references, not contents: the bench replaces its list when the names change.
        // The first frame also differs, which fills the list.
        if (_names != Bench.Names)
            Find(Search.Value);
        HearKeys();
        MakeRoom();
        // Room for another row has appeared, which ScrollTo will add: with 10 rows, from a height
        // of 440.
        if (Rows.Rect.Height >= (_rows.Count + 1) * RowHeight)
            ScrollTo(_first);
        if (_followed != Bench.Shown)
            FollowShown();
        Problem.SetActive(Bench.Problem.Length > 0);
        ProblemText.Value = Bench.Problem;
    }

    private void HearKeys()
    {
        if (World.Input.WasPressed(Key.Tab))
            List.GameObject.SetActive(!List.GameObject.ActiveSelf);
        if (World.Input.WasPressed(Key.F1))
            List.GameObject.SetActive(true);
        // Selects the text only as focus arrives; doing so in every frame would let each letter
        // replace the last.
        if (World.Input.WasPressed(Key.F1) || Search.IsFocused && !_wasSearching)
            Search.FocusAll();
        _wasSearching = Search.IsFocused;
        if (World.Input.WasPressed(Key.F5))
            Bench.Show(Bench.Shown);
        if (World.Input.WasPressed(Key.Down))
            Leaf(1);
        if (World.Input.WasPressed(Key.Up))
            Leaf(-1);
        if (Search.IsFocused && World.Input.WasPressed(Key.Enter) && _found.Count > 0)
            Bench.Show(_found[0]);
    }

    /// <summary>The screen gives way, so that the list hides nothing of it.</summary>
    private void MakeRoom()
    {
        // Adds the side room back to get the whole window; without it, the room taken would alter
        // its own next size.
        var window = World.ScreenSize + new Vector2(World.SideRoom, 0);
        // With a reference of 1920 by 1080, a window of 2460 by 1080 gives scale 1 and room 540.
        float scale = MathF.Min(window.X / (Canvas.ReferenceSize.X * Widening), window.Y / Canvas.ReferenceSize.Y);
        World.SideRoom = List.GameObject.ActiveSelf ? MathF.Floor(Width * scale) : 0;
    }

    /// <summary>Every word must occur, in any order.</summary>
    private void Find(string text)
    {
        _names = Bench.Names;
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // An empty search has no words, so every name matches.
        _found = [.. _names.Where(name => words.All(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)))];
        Count.Value = $"{_found.Count} of {_names.Count}";
        ScrollTo(0);
    }

    private void Leaf(int steps)
    {
        if (_found.Count == 0)
            return;

        int next = IndexOfShown() + steps;
        // Wraps at both ends: of 5 names, 4 + 1 leads to 0, and 0 - 1 to 4.
        Bench.Show(_found[(next + _found.Count) % _found.Count]);
    }

    private int IndexOfShown() => _found.ToList().IndexOf(Bench.Shown);

    /// <summary>Keeps what is shown in view.</summary>
    private void FollowShown()
    {
        _followed = Bench.Shown;
        int index = IndexOfShown();
        // A name that the search has filtered out leaves the list where it is.
        bool isInView = index < 0 || index >= _first && index < _first + _rows.Count;
        // Called even when nothing moves, because ScrollTo also recolours the rows. Otherwise it
        // centres: index 30 with 10 rows starts at 25.
        ScrollTo(isInView ? _first : index - _rows.Count / 2);
    }

    private void ScrollTo(int first)
    {
        while (_rows.Count < (int)(Rows.Rect.Height / RowHeight))
        {
            var row = RowTemplate.Instantiate(Rows);
            int place = _rows.Count;
            // Reads _first at the click, so a row opens the name it shows then, while its place
            // stays fixed.
            row.OnClick.AddListener(() => Bench.Show(_found[_first + place]));
            _rows.Add(row);
        }

        // The inner Max keeps the upper limit from falling below 0 when there are fewer names than
        // rows, where Clamp would throw.
        _first = Math.Clamp(first, 0, Math.Max(0, _found.Count - _rows.Count));
        foreach (var (place, row) in _rows.Index())
        {
            // Null past the end of the list, which hides the spare row.
            string? name = _found.ElementAtOrDefault(_first + place);
            row.GameObject.SetActive(name is not null);
            row.GetComponentInChildren<Text>()!.Value = name;
            row.RequireComponent<Image>().Color = Color.Parse(name == Bench.Shown ? "#0EA2A550" : "#0EA2A500");
        }
    }
}
