using ORV.Flow;

namespace ORV.Tests.Story;

/// <summary>A script that a test writes on the spot; it notes down what happens, in order.</summary>
internal abstract class Stagehand : FlowScript
{
    public List<string> Trace { get; } = [];

    public string Story => string.Join(' ', Trace);

    public static FlowHost<T> Host<T>(TestGame game, Action<GameObject>? prepare = null) where T : Stagehand, new()
    {
        var holder = new GameObject("Script");
        prepare?.Invoke(holder);
        var host = holder.AddComponent<StagehandHost<T>>();
        game.Step();
        return host;
    }

    protected override void Wire() => WhenStarted(Play);

    protected abstract FlowRun Play();

    private sealed class StagehandHost<T> : FlowHost<T> where T : Stagehand, new();
}
