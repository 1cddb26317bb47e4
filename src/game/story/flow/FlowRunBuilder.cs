using System.Runtime.CompilerServices;

namespace ORV.Flow;

/// <summary>What the compiler needs to make a <see cref="FlowRun"/> of an async method.</summary>
public sealed class FlowRunBuilder
{
    public FlowRun Task { get; } = new();

    public static FlowRunBuilder Create() => new();

    public void Start<TBeat>(ref TBeat beat) where TBeat : IAsyncStateMachine => Task.Begin(beat);

    public void SetStateMachine(IAsyncStateMachine beat)
    {
    }

    public void SetResult() => Task.Complete();

    public void SetException(Exception exception) => Task.Fail(exception);

    /// <summary>Anything foreign would come back on another thread, or after the graph has gone.</summary>
    public void AwaitOnCompleted<TAwaiter, TBeat>(ref TAwaiter awaiter, ref TBeat beat)
        where TAwaiter : INotifyCompletion where TBeat : IAsyncStateMachine =>
        Task.WaitFor(
            awaiter as IFlowAwaiter ?? throw new NotSupportedException($"A script cannot await a {typeof(TAwaiter).Name}."));

    public void AwaitUnsafeOnCompleted<TAwaiter, TBeat>(ref TAwaiter awaiter, ref TBeat beat)
        where TAwaiter : ICriticalNotifyCompletion where TBeat : IAsyncStateMachine => AwaitOnCompleted(ref awaiter, ref beat);
}
