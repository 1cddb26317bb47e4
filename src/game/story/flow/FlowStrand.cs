namespace ORV.Flow;

/// <summary>Beats that live and end together: the one that was started, and all that it calls.</summary>
/// <remarks>
/// What a strand takes from the player is its own, and goes back when it cannot go on. See <see cref="FlowHolds"/>.
/// </remarks>
internal sealed class FlowStrand(FlowGraph graph)
{
    private int _depth;
    private bool _isAtDeadEnd;

    /// <summary>The one whose beat runs at the moment; none while the game calls a script back.</summary>
    public static FlowStrand? Current { get; private set; }

    /// <summary>Whether one of its beats runs, or waits for something that may still come.</summary>
    public bool IsAlive => !_isAtDeadEnd && (_depth > 0 || graph.Waits.Nodes.Any(node => node.IsAwaitedBy(this)));

    /// <summary>A piece of a beat, up to its next wait.</summary>
    public void Run<TBeat>(TBeat beat, Action<TBeat> piece)
    {
        var interrupted = Current;
        (Current, _depth) = (this, _depth + 1);
        try
        {
            piece(beat);
        }
        finally
        {
            (Current, _depth) = (interrupted, _depth - 1);
        }
    }

    public void EndInDeadEnd()
    {
        _isAtDeadEnd = true;
        graph.Waits.StopAll(this);
        graph.AfterDeadEnd();
    }

    /// <summary>A beat that goes on after another of its strand has failed gets no further than its next wait.</summary>
    public void StopIfAtDeadEnd()
    {
        if (_isAtDeadEnd)
            EndInDeadEnd();
    }
}
