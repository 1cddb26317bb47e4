/*
 * Shows a panel of debug categories inside the running world, built from templates. Opening or
 * closing the window, adding a category or picking another one only sets a shared stale flag; the
 * next Update shows or hides the window and, if it is open, has WindowHandler rebuild its widgets.
 * While the window is open, Update also refreshes the facts text and calls the active categories.
 * Created has to register the categories and make the panel before Update runs.
 */
namespace UIAutomation.Engine3d.AutomationDebug;

/// <summary>Lets a person at the machine look into the running agent. Closed, it is a small button at the top.</summary>
public sealed class AutomationDebugWindow : Component
{
    public const int CategoryButtonsPerRow = 4;

    private const string Template = "templates/automation/panel";

    private readonly List<AutomationDebugCategory> _categories = [];
    private GameObject? _panel;
    private PanelBox _window = null!;
    private Text? _facts;
    private bool _disableEventSystem;
    /// <summary>
    /// Rebuilding waits for Update, because a click handler may belong to a widget that the rebuild
    /// destroys.
    /// </summary>
    private bool _isStale;

    public bool WindowVisible
    {
        get;
        set => (field, _isStale) = (value, true);
    }

    /// <summary>The first one is shown.</summary>
    public void AddAutomationDebugCategory(AutomationDebugCategory category)
    {
        if (_categories.Contains(category))
            return;

        _categories.Add(category);
        category.OnStart();
        (category.Active, _isStale) = (_categories.Count == 1, true);
    }

    public void SetActiveCategory(int index)
    {
        // An index outside the list, such as -1, leaves no category active.
        for (int i = 0; i < _categories.Count; i++)
            _categories[i].Active = i == index;
        _isStale = true;
    }

    public void InitAutomationCategories()
    {
        AddAutomationDebugCategory(new AutomationDebugCategoryLogs(GameObject));
        var raycast = new AutomationDebugCategoryRaycast(GameObject);
        // The restriction to the panel is lifted when raycast results are asked for, and the
        // choice of the check box applies again once they arrive.
        raycast.OnViewRaycastResultsClicked += EnableEventSystem;
        raycast.OnRaycastResultsReceived += ReturnEventSystemToPreviousState;
        AddAutomationDebugCategory(raycast);
    }

    public void EnableEventSystem() => World.Events.OnlyFor = null;

    /// <summary>The panel itself always stays usable, or nobody could switch the others on again.</summary>
    public void ReturnEventSystemToPreviousState() => World.Events.OnlyFor = _disableEventSystem ? _panel : null;

    /// <summary>Makes the widgets of the open window.</summary>
    public void WindowHandler()
    {
        _window.Clear();
        _window.Label("Automation Debug Settings");
        _facts = _window.Label();
        // SetWithoutNotify restores the choice after a rebuild without running the handler.
        _window.CheckBox("Disable Event System", isOn =>
        {
            _disableEventSystem = isOn;
            ReturnEventSystemToPreviousState();
        }).SetWithoutNotify(_disableEventSystem);

        // Categories are numbered before they are split into rows, so the fifth of six starts the
        // second row and still passes 4 to SetActiveCategory.
        foreach (var buttons in _categories.Index().Chunk(CategoryButtonsPerRow))
        {
            var row = _window.Row();
            foreach (var (index, category) in buttons)
                row.Button(category.Name, () => SetActiveCategory(index));
        }

        _categories.FindAll(category => category.Active).ForEach(category => category.Build(_window));
        _window.Button("Close Automation Debug Panel", () =>
        {
            (_disableEventSystem, WindowVisible) = (false, false);
            // Clearing the flag alone would leave OnlyFor pointing at the panel.
            EnableEventSystem();
        });
    }

    /// <summary>A world without the panel's templates has an agent without a panel.</summary>
    protected override void Created()
    {
        InitAutomationCategories();
        IsEnabled = World.Resources.Exists(Template);
        if (!IsEnabled)
            return;

        _panel = World.Resources.Require<GameObject>(Template).Instantiate(Transform);
        _window = new PanelBox(_panel.Transform.Find("window")!);
        _panel.GetComponentInChildren<Button>()!.OnClick.AddListener(() => WindowVisible = true);
    }

    protected override void Update()
    {
        // Registering the categories has already set the flag, so the first Update hides the
        // window.
        if (_isStale)
        {
            _isStale = false;
            _window.GameObject.SetActive(WindowVisible);
            if (WindowVisible)
                WindowHandler();
        }

        if (!WindowVisible)
            return;

        // WindowVisible cannot turn true without marking the window stale, so WindowHandler has
        // set _facts by now.
        _facts!.Value = DescribeFacts();
        _categories.FindAll(category => category.Active).ForEach(category => category.OnGUI());
    }

    private string DescribeFacts()
    {
        var (mouse, screen) = (World.Input.Cursor ?? Vector2.Zero, World.ScreenSize);
        return $"""
            Automation Debug Panel v3.0
            ====
            Engine Version: {typeof(World).Assembly.GetName().Version}
            Mouse X: {mouse.X} | Mouse Y: {mouse.Y}
            Screen width: {screen.X}; height: {screen.Y}; DragThreshold: {World.Events.DragThreshold}
            FPS: {RequireComponent<PerformanceMetricsProvider>().GetFps()}
            """;
    }
}
