using ORV.Tools;

namespace ORV.Flow;

/// <summary>A wait for an object that may run out, by whole seconds of the calendar, which no pause holds up.</summary>
public abstract class TimedWait<T> : LatentNode
{
    private int _timeOut;
    private long _startTime;

    protected TimedWait() => (ReferenceFoundEvent, TimeOutEvent, Outcome) =
        (Own(new FlowOutput<T>()), Own(new FlowOutput()), Own(new FlowOutput<T?>()));

    public FlowOutput<T> ReferenceFoundEvent { get; }

    /// <summary>If no run waits for this or for the outcome, the time-out is a dead end.</summary>
    public FlowOutput TimeOutEvent { get; }

    /// <summary>Either event, with nothing for the time-out.</summary>
    public FlowOutput<T?> Outcome { get; }

    protected abstract string Awaited { get; }

    /// <summary>What is there is taken, though the machine may have slept, or its clock been set, since it was asked.</summary>
    protected internal sealed override void DoInterpolation()
    {
        if (TryTake(out var found))
            Deliver(found);
        else if (_timeOut > 0 && TimeUtils.GetUnixTimeStampNow() - _startTime > _timeOut)
            RunOut();
    }

    protected abstract bool TryTake(out T found);

    /// <summary>A time-out of 0 or less never passes.</summary>
    protected void Arm(FlowGraph graph, int timeOut)
    {
        Arm(graph);
        (_timeOut, _startTime) = (timeOut, TimeUtils.GetUnixTimeStampNow());
    }

    private void Deliver(T found)
    {
        Disarm();

        // The one that is awaited comes last: its beat may run the node again, and then nothing of this wait may still come.
        FlowOutput<T>[] events = [ReferenceFoundEvent, Outcome!];
        foreach (var output in events.OrderBy(output => output.Parked is not null))
            output.Raise(found);
    }

    /// <summary>Only who has asked for the outcome or for the time-out can go on.</summary>
    private void RunOut()
    {
        Disarm();
        if (Outcome.Parked is not null)
            Outcome.Raise(default);
        else if (TimeOutEvent.Parked is not null)
            TimeOutEvent.Raise();
        else
            EndInDeadEnd($"it has waited {_timeOut} s for {Awaited}.");
    }
}
