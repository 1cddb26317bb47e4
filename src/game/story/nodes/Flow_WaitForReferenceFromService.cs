/*
 * Looks the key up anew each time the base class polls, until an object exists there; a timeOut of
 * 0 lets it wait without end.
 */
namespace ORV.Flow;

/// <summary>Waits until an object is published under a key.</summary>
public sealed class Flow_WaitForReferenceFromService : TimedWait<GameObject>
{
    private string _key = "";

    protected override string Awaited => $"the key '{_key}'";

    public Flow_WaitForReferenceFromService In(FlowGraph graph, [Names(NameKind.Key)] string key, int timeOut = 0)
    {
        Arm(graph, timeOut);
        _key = key;
        return this;
    }

    protected override bool TryTake(out GameObject found) => (found = Game.GetReference(_key)!).Exists();
}
