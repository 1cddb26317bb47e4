/*
 * Shows the state of the static AutomationLogger and lets the user change it; the page itself
 * keeps only widgets and a count of labelled entries. Clicks write to the logger through
 * callbacks, and OnGUI copies the logger's state back into the widgets. Build must have run before
 * OnGUI, which uses what it makes.
 */
using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d.AutomationDebug;

/// <summary>The agent's own log, with its switch and filters.</summary>
public sealed class AutomationDebugCategoryLogs(GameObject go) : AutomationDebugCategory("Logs", go)
{
    private readonly List<(Toggle Box, FilterGroup Groups)> _filterBoxes = [];
    private GameObject _trackedElement = null!;
    private PanelBox _lines = null!;
    private int _shownLines;

    public override AutomationDebugCategoryType AutomationCategory => AutomationDebugCategoryType.Log;

    public FilterGroup Filter { get => AutomationLogger.Filter; set => AutomationLogger.Filter = value; }

    public bool IsFilterGroupEnabled(FilterGroup filter) => Filter.HasFlag(filter);

    public override void Build(PanelBox page)
    {
        // Boxes of an earlier Build are dropped, so that OnGUI touches only those of this one.
        _filterBoxes.Clear();
        var switches = page.Row();
        switches.CheckBox("Enable Logs", isOn => LoggerEnabled = isOn).SetWithoutNotify(LoggerEnabled);
        switches.Button("Clear", ClearLogs);

        var groups = page.Row();
        FilterToggle(groups, FilterGroup.All, "All");
        FilterToggle(groups, FilterGroup.BaseFilter, "Base");
        FilterToggle(groups, FilterGroup.PerformanceFilter, "Elements Tree");

        var tracking = page.Row();
        FilterToggle(tracking, FilterGroup.GameObjectFilter, "Inspect Game Object");
        _trackedElement = tracking.Field("tracked", TrackedElementLocator, text => TrackedElementLocator = text).GameObject;
        (_lines, _shownLines) = (page.Scroll(), 0);
    }

    public override void OnGUI()
    {
        // Set without notifying, or the callback would write back: with only one bit of a two-bit
        // group on, its box shows unticked, and a notification would clear that one bit.
        _filterBoxes.ForEach(filter => filter.Box.SetWithoutNotify(IsFilterGroupEnabled(filter.Groups)));
        _trackedElement.SetActive(IsFilterGroupEnabled(FilterGroup.GameObjectFilter));
        _lines.GameObject.SetActive(LoggerEnabled);
        // Fewer entries than labels means that the log has been emptied: with 5 shown and 2 there,
        // the labels go and both entries are written anew.
        if (GetLogs().Count < _shownLines)
        {
            _lines.Clear();
            _shownLines = 0;
        }

        for (; _shownLines < GetLogs().Count; _shownLines++)
            _lines.Label(GetLogs()[_shownLines].LogString).Color = ColorOf(GetLogs()[_shownLines].LogType);
    }

    private static Color ColorOf(LogType type) => type switch
    {
        LogType.Log => Color.White,
        LogType.Warning => Color.Yellow,
        _ => Color.Red,
    };

    private void FilterToggle(PanelBox row, FilterGroup filter, string text) =>
        _filterBoxes.Add((row.CheckBox(text, isOn => Filter = isOn ? Filter | filter : Filter & ~filter), filter));
}
