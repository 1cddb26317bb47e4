/*
 * Mirrors a DeveloperConsole in a window by rebuilding its rows. The console's Changed event only
 * raises a flag, and Update does the drawing, so several changes between two updates cost one
 * rebuild. F1 and Close alter the console and not the window, which then follows through the same
 * flag.
 */
namespace ORV.Views;

/// <summary>Shows the developer console above everything else; F1 opens and closes it.</summary>
public sealed class DeveloperConsoleView : Component
{
    public const string Template = "templates/debug/console";

    public GameObject Window = null!;
    public Transform Switches = null!;
    public Transform Buttons = null!;
    public Text Output = null!;
    public GameObject SwitchTemplate = null!;
    public GameObject ButtonTemplate = null!;

    private DeveloperConsole? _console;
    private bool _isStale;

    [Inject]
    public void AfterInject(DeveloperConsole console)
    {
        _console = console;
        console.Changed += MarkStale;
        // The console may have been filled before this subscription, so the first drawing cannot
        // wait for an event.
        MarkStale();
    }

    public void Close() => _console?.Hide();

    protected override void Update()
    {
        if (_console is null)
            return;

        if (World.Input.WasPressed(Key.F1))
            Toggle(_console);
        // Tested after the key, so that a press of F1 is drawn in the same update.
        if (_isStale)
            Refresh(_console);
    }

    protected override void Destroyed() => _console?.Changed -= MarkStale;

    private void MarkStale() => _isStale = true;

    private static void Toggle(DeveloperConsole console)
    {
        if (console.IsVisible)
            console.Hide();
        else
            console.Show();
    }

    private void Refresh(DeveloperConsole console)
    {
        // Lowered before the work, so that a change raised during the rebuild is kept for the next
        // update.
        _isStale = false;
        Window.SetActive(console.IsVisible);
        // A hidden window keeps its old rows; Show raises Changed, which rebuilds them on opening.
        if (!console.IsVisible)
            return;

        Clear(Switches);
        Clear(Buttons);
        foreach (var variable in console.Variables)
        {
            var toggle = AddRow<Toggle>(SwitchTemplate, Switches, variable.Name);
            // Set before the listener is attached, so that displaying the value cannot call the
            // variable's setter.
            toggle.IsOn = variable.Get();
            toggle.OnValueChanged.AddListener(variable.Set);
        }

        foreach (var (label, action) in console.Actions)
            AddRow<Button>(ButtonTemplate, Buttons, label).OnClick.AddListener(action);
        Output.Value = console.Output;
    }

    private static void Clear(Transform rows)
    {
        // Ends only because DestroyNow takes the child out at once; a deferred destruction would
        // leave ChildCount unchanged and loop forever.
        while (rows.ChildCount > 0)
            rows.Children[0].GameObject.DestroyNow();
    }

    private static T AddRow<T>(GameObject template, Transform parent, string label)
        where T : Component
    {
        var row = template.Instantiate(parent);
        row.Name = label;
        row.GetComponentInChildren<Text>()!.Value = label;
        return row.GetComponentInChildren<T>()!;
    }
}
