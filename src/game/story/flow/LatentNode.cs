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

    protected void EndInDeadEnd(string whatIsMissing)
    {
        object strand = _outputs.Find(output => output.Parked is not null)?.Parked ?? (object)Graph.GetType().Name;
        Stop();
        Log.Warning($"{strand} ends at a dead end: {whatIsMissing}");
        Graph.AfterDeadEnd();
    }
}
