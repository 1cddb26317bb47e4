/*
 * Turns each engine callback into a diary entry of the object's name and a word, such as "Door
 * enabled", and then runs the action stored under that word, if there is one. Keys in On therefore
 * leave out the name.
 */
namespace SceneEngine.Tests;

/// <summary>Writes down each of its callbacks, and lets a test act from inside them.</summary>
public class Probe : Component
{
    [Transient]
    public List<string> Diary { get; set; } = [];

    public Dictionary<string, Action> On { get; } = [];

    public void Note(string what)
    {
        // The entry is written first, so it stands even if the action throws or destroys the
        // object.
        Diary.Add($"{Name} {what}");
        On.GetValueOrDefault(what)?.Invoke();
    }

    protected override void Created() => Note("created");

    protected override void Enabled() => Note("enabled");

    protected override void Started() => Note("started");

    protected override void FixedUpdate() => Note("fixed");

    protected override void Update() => Note("update");

    protected override void LateUpdate() => Note("late");

    protected override void Disabled() => Note("disabled");

    protected override void Destroyed() => Note("destroyed");

    [Inject]
    private void Injected() => Note("injected");
}
