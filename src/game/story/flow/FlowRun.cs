using System.Runtime.CompilerServices;

namespace ORV.Flow;

/// <summary>A beat of a script under way. It starts at once, and goes on inside the very call that ends its wait.</summary>
/// <remarks>A run whose wait is dropped never goes on, nor do those that wait for it: a beat has no use for "finally".</remarks>
[AsyncMethodBuilder(typeof(FlowRunBuilder))]
public sealed class FlowRun : IFlowAwaiter
{
    private IAsyncStateMachine _beat = null!;
    private Action? _continuation;
    private Action? _deadEnd;
    private bool _isAtDeadEnd;

    public bool IsCompleted { get; private set; }

    public FlowRun GetAwaiter() => this;

    public void GetResult()
    {
    }

    /// <summary>Graph and beat, out of the compiler's name for them: <c>Graph+&lt;Beat&gt;d__1</c>.</summary>
    public override string ToString()
    {
        var graph = _beat.GetType().DeclaringType!;
        while (graph.Name.StartsWith('<'))
            graph = graph.DeclaringType!;
        return $"{graph.Name}.{_beat.GetType().Name.TrimStart('<').Split('>')[0]}";
    }

    void IFlowAwaiter.Park(FlowRun run)
    {
        _continuation += run.Resume;
        WhenAtDeadEnd(run.EndInDeadEnd);
    }

    internal void Begin(IAsyncStateMachine beat)
    {
        _beat = beat;
        Resume();
    }

    internal void Resume() => _beat.MoveNext();

    internal void Complete()
    {
        IsCompleted = true;
        _continuation?.Invoke();
    }

    internal void Fail(Exception exception)
    {
        if (exception is DeadEndException)
            Log.Warning($"{this} ends at a dead end: {exception.Message}");
        else
            Log.Exception(exception, this);
        EndInDeadEnd();
    }

    internal void WhenAtDeadEnd(Action action)
    {
        if (_isAtDeadEnd)
            action();
        else
            _deadEnd += action;
    }

    private void EndInDeadEnd()
    {
        _isAtDeadEnd = true;
        _deadEnd?.Invoke();
    }
}
