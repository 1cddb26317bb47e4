namespace UIAutomation.Engine3d;

/// <summary>Knows some of the agent's commands.</summary>
public interface IInteractionActions
{
    /// <summary>The reply with its terminator; none for a command that is not its own.</summary>
    byte[]? Execute(OperationDetails command);
}

/// <summary>Offers each command to the processors in turn, whether it came over the wire or from a script in the game.</summary>
public sealed class OperationManager : Component
{
    private readonly List<IInteractionActions> _processorsPool = [];

    public void Register(IInteractionActions processor) => _processorsPool.Add(processor);

    /// <summary>Returns at once, also if a gesture has begun; <see cref="CoroutineController"/> tells its end.</summary>
    public byte[] Execute(OperationDetails command)
    {
        if (command.Event is null)
            throw new FormatException("The command names no event.");

        return _processorsPool.Select(processor => processor.Execute(command)).FirstOrDefault(reply => reply is not null)
            ?? Wire.Frame(Wire.CommandNotFound);
    }
}
