namespace ORV.Views;

/// <summary>A row of buttons that unfolds beside the button that stands for them all.</summary>
public sealed class FoldingBar : Component
{
    private const string ToggleTrigger = "Toggle";

    [Animates(ToggleTrigger)]
    public Animator Animator = null!;

    public bool IsExpanded { get; private set; }

    public void Toggle()
    {
        IsExpanded = !IsExpanded;
        Animator.SetTrigger(ToggleTrigger);
    }

    public void Fold()
    {
        if (IsExpanded)
            Toggle();
    }

    /// <summary>An animator that is switched off returns to its first state.</summary>
    protected override void Disabled() => IsExpanded = false;
}
