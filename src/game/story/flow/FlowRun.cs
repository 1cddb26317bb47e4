using System.Runtime.CompilerServices;

namespace ORV.Flow;

/// <summary>A beat of a script under way. It starts at once, and goes on inside the very call that ends its wait.</summary>
/// <remarks>A run whose wait is dropped never goes on, nor do those that wait for it: a beat has no use for "finally".</remarks>
[AsyncMethodBuilder(typeof(FlowRunBuilder))]
public sealed class FlowRun : IFlowAwaiter
{
    private readonly FlowStrand _strand = FlowStrand.Current
        ?? throw new InvalidOperationException("A beat runs when a script starts it, or another beat calls it.");
    private IAsyncStateMachine _beat = null!;
    private Action? _continuation;

    /// <summary>Where tests let a wait come to nothing. They get the beat as it is about to wait.</summary>
    internal static Predicate<IAsyncStateMachine>? IsWaitDoomed { get; set; }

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

    void IFlowAwaiter.Park(FlowRun run) => _continuation += run.Resume;

    internal bool BelongsTo(FlowStrand strand) => _strand == strand;

    internal void Begin(IAsyncStateMachine beat)
    {
        _beat = beat;
        Resume();
    }

    internal void Resume() => _strand.Run(_beat, static beat => beat.MoveNext());

    internal void WaitFor(IFlowAwaiter awaited)
    {
        awaited.Park(this);
        if (awaited is FlowOutput && IsWaitDoomed?.Invoke(_beat) == true)
            Fail(new DeadEndException("a test has seen to that."));
        else
            _strand.StopIfAtDeadEnd();
    }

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
        _strand.EndInDeadEnd();
    }
}
