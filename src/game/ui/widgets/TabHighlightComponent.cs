namespace ORV.Views;

/// <summary>A bar of tabs of which at most one is selected; none is when it has just been switched on.</summary>
public sealed class TabHighlightComponent : Component
{
    private List<HighlightTab> _tabs = [];
    private HighlightTab? _activeTab;

    public void SelectTab(HighlightTab tab)
    {
        _activeTab?.SetSelected(false);
        _activeTab = tab;
        tab.SetSelected(true);
    }

    /// <summary>Runs the selected tab's action again.</summary>
    public void Reload()
    {
        if (_activeTab.Exists())
            SelectTab(_activeTab);
    }

    protected override void Enabled()
    {
        _tabs = GetComponentsInChildren<HighlightTab>(includeInactive: true);
        foreach (var tab in _tabs)
            tab.OnButtonClicked += SelectTab;
    }

    protected override void Disabled()
    {
        foreach (var tab in _tabs)
        {
            tab.SetSelected(false);
            tab.OnButtonClicked -= SelectTab;
        }

        _activeTab = null;
    }
}
