namespace SceneEngine;

/// <summary>Sees to it that at most one of its active toggles is on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether a tap may switch off the one that is on; code always may.</summary>
    public bool AllowSwitchOff { get; set; }

    internal void Add(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOffAllBut(toggle, notify: true);
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    internal void SwitchOffAllBut(Toggle chosen, bool notify)
    {
        // A listener may rebuild the whole group.
        foreach (var toggle in _toggles.FindAll(toggle => toggle.IsOn && toggle != chosen))
        {
            if (notify)
            {
                toggle.IsOn = false;
            }
            else
            {
                toggle.SetWithoutNotify(false);
            }
        }
    }
}
