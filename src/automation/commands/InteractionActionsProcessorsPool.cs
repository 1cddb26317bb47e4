namespace UIAutomation.Engine3d;

/// <summary>Knows some of the agent's commands, whose details it reads from <see cref="OperationDetails"/>.</summary>
public interface IInteractionActions
{
    /// <summary>False for a command that is not its own. Bytes go out as they are, a text gets its terminator.</summary>
    bool Execute(string eventType, out string result, out byte[]? resultArray);
}

/// <summary>The processors, in the order in which they are offered a command.</summary>
public sealed class InteractionActionsProcessorsPool : Component
{
    private readonly List<IInteractionActions> _processorsPool = [];

    public void Register(IInteractionActions processor) => _processorsPool.Add(processor);

    public void Unregister(IInteractionActions processor) => _processorsPool.Remove(processor);

    public IReadOnlyList<IInteractionActions> GetPool() => _processorsPool;
}
