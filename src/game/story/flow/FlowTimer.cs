namespace ORV.Flow;

/// <summary>The node of all that counts its graph's frames: delays, moves and ramps.</summary>
public sealed class FlowTimer : LatentNode
{
    private readonly FlowOutput _finished;
    private Func<float, bool> _advance = null!;

    public FlowTimer() => _finished = Own(new FlowOutput());

    /// <summary>Ends in the first frame in which more than the seconds have passed.</summary>
    internal FlowOutput Delay(FlowGraph graph, float seconds)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(seconds);
        return Run(graph, passed => (seconds -= passed) < 0);
    }

    internal FlowOutput Polls(FlowGraph graph, int count) => Run(graph, _ => --count == 0);

    internal FlowOutput Frames(FlowGraph graph, int count)
    {
        int due = graph.World.Clock.Frame + count;
        return Run(graph, _ => graph.World.Clock.Frame >= due);
    }

    /// <summary>Applies the share of the time that has passed, and 1 last.</summary>
    internal FlowOutput Blend(FlowGraph graph, float seconds, Action<float> apply)
    {
        float elapsed = 0;
        return Run(graph, passed =>
        {
            elapsed += passed;
            apply(elapsed < seconds ? elapsed / seconds : 1);
            return elapsed >= seconds;
        });
    }

    /// <summary>Applies the share that had passed before the frame: 0 first, and never quite 1.</summary>
    internal FlowOutput Ramp(FlowGraph graph, float seconds, Action<float> apply)
    {
        float elapsed = 0;
        return Run(graph, passed =>
        {
            if (elapsed >= seconds)
                return true;

            apply(elapsed / seconds);
            elapsed += passed;
            return false;
        });
    }

    protected internal override void DoInterpolation()
    {
        if (_advance(Graph.World.Clock.DeltaTime))
            Finish(_finished);
    }

    private FlowOutput Run(FlowGraph graph, Func<float, bool> advance)
    {
        Arm(graph);
        _advance = advance;
        return _finished;
    }
}
