namespace SceneEngine;

/// <summary>Resumes all routines when their time has come, and hosts those that belong to no component.</summary>
public sealed class RoutineScheduler
{
    private readonly List<Routine> _routines = [];
    private readonly Queue<Routine> _atEndOfFrame = [];

    internal RoutineScheduler(Clock clock) => Clock = clock;

    /// <summary>All routines that have not ended, whoever hosts them.</summary>
    public IEnumerable<Routine> Running => _routines.Where(routine => !routine.IsDone);

    internal Clock Clock { get; }

    /// <summary>Runs the first step before it returns. The routine outlives all scenes.</summary>
    public Routine Start(IEnumerator<Wait> steps)
    {
        var routine = new Routine(this, steps, host: null);
        routine.Start();
        return routine;
    }

    internal void Add(Routine routine) => _routines.Add(routine);

    internal void ResumeAtEndOfFrame(Routine routine) => _atEndOfFrame.Enqueue(routine);

    internal void ResumeForFrame()
    {
        var meter = World.Current.Meter;
        for (int i = 0, count = _routines.Count; i < count; i++)
        {
            _routines[i].ResumeIfDue();
            meter?.Lap(_routines[i]);
        }
        _routines.RemoveAll(static routine => routine.IsDone);
    }

    internal void ResumeForEndOfFrame()
    {
        for (int due = _atEndOfFrame.Count; due > 0; due--)
            _atEndOfFrame.Dequeue().Resume();
    }

    /// <summary>Oldest first, so that a routine is gone before the end of one that it waits for could wake it.</summary>
    internal void StopAll(Predicate<Component?>? isSpared = null)
    {
        foreach (var routine in _routines.FindAll(routine => isSpared?.Invoke(routine.Host) != true))
            routine.Stop();
    }
}
