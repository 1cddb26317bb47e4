namespace ORV.ActionButton;

/// <summary>Keeps the action buttons of a stage. They are not built yet, so there are none to clear.</summary>
public class ActionButtonManager
{
    public void Clear()
    {
    }
}
