namespace SceneEngine;

/// <summary>A running iterator of waits, with all that is nested in it.</summary>
public sealed class Routine : Operation
{
    private readonly RoutineScheduler _scheduler;
    private readonly Stack<IEnumerator<Wait>> _nesting = new(2);
    private Wait _wait;
    private int _waitingSinceFrame;
    private double _deadline;
    private bool _isStepping;
    private bool _stopWasAsked;

    internal Routine(RoutineScheduler scheduler, IEnumerator<Wait> steps, Component? host)
    {
        _scheduler = scheduler;
        Host = host;
        Steps = steps;
        _nesting.Push(steps);
    }

    /// <summary>The iterator that it was started with.</summary>
    public IEnumerator<Wait> Steps { get; }

    /// <summary>The name of the method that made its iterator.</summary>
    public string MethodName => Steps.GetType().Name.TrimStart('<').Split('>')[0];

    /// <summary>None for one that outlives all scenes.</summary>
    internal Component? Host { get; }

    private Clock Clock => _scheduler.Clock;

    /// <summary>
    /// Ends it and what is nested in it; their <c>finally</c> blocks run. A routine that stops itself ends at its next wait.
    /// </summary>
    public void Stop()
    {
        _stopWasAsked = true;
        if (!_isStepping)
            End(null);
    }

    public override string ToString() => $"routine {Steps.GetType().DeclaringType?.Name}.{MethodName}";

    internal void Start()
    {
        _scheduler.Add(this);
        Resume();
    }

    /// <summary>The scheduler's call, once a frame.</summary>
    internal void ResumeIfDue()
    {
        if (IsDone || _waitingSinceFrame == Clock.Frame)
            return;

        bool isDue = _wait.Kind switch
        {
            WaitKind.NextFrame or WaitKind.Condition => true,
            WaitKind.Seconds => Clock.ExactTime >= _deadline,
            WaitKind.RealSeconds => Clock.ExactRealTime >= _deadline,
            _ => false,
        };
        if (isDue)
            Resume();
    }

    internal void Resume()
    {
        if (IsDone)
            return;

        Exception? error = null;
        bool waits = false;
        _isStepping = true;
        try
        {
            waits = RunToNextWait();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Host is null ? this : $"{this} of {Host}");
            error = exception;
        }
        _isStepping = false;

        if (waits && !_stopWasAsked)
            BeginWaiting();
        else
            End(error ?? InheritedError());
    }

    /// <summary>False when there is nothing left to wait for.</summary>
    private bool RunToNextWait()
    {
        while (!_stopWasAsked && InheritedError() is null && _nesting.TryPeek(out var innermost))
        {
            if (_wait.Subject is Func<bool> condition && !condition())
                return true;

            _wait = default;
            if (!innermost.MoveNext())
            {
                _nesting.Pop().Dispose();
                continue;
            }

            _wait = innermost.Current;
            if (_wait.Subject is IEnumerator<Wait> nested)
                _nesting.Push(nested);
            else if (_wait.Subject is null or Operation { IsDone: false })
                return true;
        }
        return false;
    }

    /// <summary>The failure of the routine that this one waits for; it has been logged there.</summary>
    private Exception? InheritedError() => _wait is { Kind: WaitKind.Success, Subject: Routine awaited } ? awaited.Error : null;

    private void BeginWaiting()
    {
        _waitingSinceFrame = Clock.Frame;
        _deadline = (_wait.Kind == WaitKind.Seconds ? Clock.ExactTime : Clock.ExactRealTime) + _wait.Duration - Clock.Tolerance;
        if (_wait.Kind == WaitKind.EndOfFrame)
            _scheduler.ResumeAtEndOfFrame(this);
        else if (_wait.Subject is Operation operation)
            operation.WhenDone(Resume);
    }

    private void End(Exception? error)
    {
        while (_nesting.TryPop(out var steps))
            Guard.Run(static steps => steps.Dispose(), steps, this);
        _wait = default;
        Host?.Forget(this);
        Finish(error);
    }
}
