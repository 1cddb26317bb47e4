namespace ORV.Flow;

/// <summary>An event of a node, on which one run at a time can wait.</summary>
/// <param name="isLatched">Once it has come, awaiting it goes on at once, until the node is run again.</param>
public class FlowOutput(bool isLatched = true) : IFlowAwaiter
{
    public bool IsCompleted { get; private set; }

    internal FlowRun? Parked { get; private set; }

    public FlowOutput GetAwaiter() => this;

    public void GetResult()
    {
    }

    void IFlowAwaiter.Park(FlowRun run) => Parked = run;

    internal void Raise()
    {
        var run = Parked;
        (Parked, IsCompleted) = (null, isLatched);
        run?.Resume();
    }

    internal void Reset() => (Parked, IsCompleted) = (null, false);
}

/// <summary>An event of a node that hands something over.</summary>
public sealed class FlowOutput<T> : FlowOutput
{
    private T _result = default!;

    public new FlowOutput<T> GetAwaiter() => this;

    public new T GetResult() => _result;

    internal void Raise(T result)
    {
        _result = result;
        Raise();
    }
}
