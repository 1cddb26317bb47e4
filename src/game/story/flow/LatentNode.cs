namespace ORV.Flow;

/// <summary>A node that waits. Running it again drops the runs that wait on it, and no others.</summary>
public abstract class LatentNode
{
    private readonly List<FlowOutput> _outputs = [];

    public bool IsWaiting { get; private set; }

    /// <summary>False for what a loop may arm again at once: that loop then turns once in a frame.</summary>
    internal virtual bool IsPolledInArmingPass => true;

    protected FlowGraph Graph { get; private set; } = null!;

    protected FlowService Game => Graph.Game;

    /// <summary>Ends the wait without an event.</summary>
    public void Stop()
    {
        Disarm();
        _outputs.ForEach(output => output.Reset());
    }

    /// <summary>Once in each frame of its graph, while it waits.</summary>
    protected internal virtual void DoInterpolation()
    {
    }

    /// <summary>Gives up what it has subscribed to.</summary>
    protected virtual void Release()
    {
    }

    /// <summary>Whether a beat goes on with it. Some wait on for what no beat asks for any more.</summary>
    internal bool IsAwaited => _outputs.Exists(output => output.Parked is not null);

    internal bool IsAwaitedBy(FlowStrand strand) => _outputs.Exists(output => output.Parked?.BelongsTo(strand) == true);

    protected TOutput Own<TOutput>(TOutput output) where TOutput : FlowOutput
    {
        _outputs.Add(output);
        return output;
    }

    protected void Arm(FlowGraph graph)
    {
        Stop();
        (Graph, IsWaiting) = (graph, true);
        graph.Waits.Add(this);
    }

    /// <summary>Comes before the last event, whose beat may run the node again.</summary>
    protected void Disarm()
    {
        if (!IsWaiting)
            return;

        IsWaiting = false;
        Graph.Waits.Remove(this);
        Release();
    }

    protected void Finish(FlowOutput output)
    {
        Disarm();
        output.Raise();
    }

    /// <summary>It will not come for those who wait for it. If nobody does, that is only worth a line in the log.</summary>
    protected void EndInDeadEnd(string whatIsMissing)
    {
        var runs = _outputs.Select(output => output.Parked).OfType<FlowRun>().ToList();
        Stop();
        if (runs.Count == 0)
            Log.Warning($"{Graph.GetType().Name} goes on without what it has asked for: {whatIsMissing}");
        runs.ForEach(run => run.Fail(new DeadEndException(whatIsMissing)));
    }
}
