namespace UIAutomation.Engine3d.AutomationDebug;

/// <summary>The pages of the debug panel.</summary>
public enum AutomationDebugCategoryType
{
    Log,
    Raycast,
}

/// <summary>One page of the debug panel.</summary>
public abstract class AutomationDebugCategory(string name, GameObject go)
{
    public bool Active { get; set; }

    /// <summary>The caption of its button.</summary>
    public string Name => name;

    public abstract AutomationDebugCategoryType AutomationCategory { get; }

    /// <summary>The agent's object.</summary>
    protected GameObject Go => go;

    public virtual void OnStart()
    {
    }

    /// <summary>Makes its widgets, each time that the page comes to the front.</summary>
    public virtual void Build(PanelBox page)
    {
    }

    /// <summary>In each frame in which the page is shown.</summary>
    public virtual void OnGUI()
    {
    }
}
