/*
 * Looks up the widgets under a chosen pixel and writes the names of the ticked ones to the game
 * settings. ViewResults fills the list of boxes that IgnoreTicked later reads, so a look must come
 * before anything can be ticked. The pixel outlives a rebuild of the page, while the boxes do not.
 */
namespace UIAutomation.Engine3d.AutomationDebug;

/// <summary>Something has happened around a look at the widgets under a point.</summary>
public delegate void OnRaycastResultsRequested();

/// <summary>Lists the widgets under a point, and lets those that hide nothing of the world be ignored.</summary>
public sealed class AutomationDebugCategoryRaycast(GameObject go) : AutomationDebugCategory("Raycast", go)
{
    private readonly List<Toggle> _targets = [];
    private PanelBox _list = null!;
    private int _coordX;
    private int _coordY;

    public event OnRaycastResultsRequested? OnViewRaycastResultsClicked;

    public event OnRaycastResultsRequested? OnRaycastResultsReceived;

    public override AutomationDebugCategoryType AutomationCategory => AutomationDebugCategoryType.Raycast;

    /// <summary>
    /// Starts in the middle of the screen, cut to whole pixels: a height of 1081 gives 540.
    /// </summary>
    public override void OnStart() => (_coordX, _coordY) = ((int)Go.World.ScreenSize.X / 2, (int)Go.World.ScreenSize.Y / 2);

    public override void Build(PanelBox page)
    {
        _targets.Clear();
        var point = page.Row();
        point.Label("X:");
        point.Field("x", $"{_coordX}", text => _coordX = Wire.ReadInt(text));
        point.Label("Y:");
        point.Field("y", $"{_coordY}", text => _coordY = Wire.ReadInt(text));
        page.Button("View Rayscast Results", ViewResults);
        _list = page.Scroll();
        page.Button("Add to Raycast Ignore List", IgnoreTicked);
    }

    private void ViewResults()
    {
        OnViewRaycastResultsClicked?.Invoke();
        var names = AutomationHelper.GetUiRayCastResults(new Vector2(_coordX, _coordY))
            .FindAll(widget => !widget.Transform.IsChildOf(Go.Transform)).ConvertAll(widget => widget.Name);
        _list.Clear();
        _targets.Clear();
        _targets.AddRange(names.Select(name => _list.CheckBox(name)));
        OnRaycastResultsReceived?.Invoke();
    }

    /// <summary>
    /// Replaces the whole setting, so a name from an earlier press stays only if it is ticked
    /// again. Each name stands between semicolons: ticked boxes named A and B give ";A;B;", and
    /// none ticked gives ";".
    /// </summary>
    private void IgnoreTicked() => GameSettings.RaycastTargetsToIgnoreOnIsDisplayed =
        ";" + string.Concat(_targets.Where(target => target.IsOn).Select(target => $"{target.Name};"));
}
