using System.Runtime.CompilerServices;

namespace ORV.Flow;

/// <summary>What a beat can await: another beat, or the output of a node.</summary>
public interface IFlowAwaiter : INotifyCompletion
{
    internal void Park(FlowRun run);

    void INotifyCompletion.OnCompleted(Action continuation) =>
        throw new NotSupportedException($"Only a method that returns a {nameof(FlowRun)} can await this.");
}
