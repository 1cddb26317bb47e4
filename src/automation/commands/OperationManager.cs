namespace UIAutomation.Engine3d;

/// <summary>Offers each command to the processors in turn, and frames the reply of the first that takes it.</summary>
public sealed class OperationManager : Component
{
    /// <summary>Returns at once, also if a gesture has begun; <see cref="CoroutineController"/> tells its end.</summary>
    public byte[] Execute(string? eventType)
    {
        if (eventType is null)
            throw new FormatException("The command names no event.");

        foreach (var processor in RequireComponent<InteractionActionsProcessorsPool>().GetPool())
        {
            if (processor.Execute(eventType, out string result, out byte[]? resultArray))
                return resultArray ?? Wire.Frame(result);
        }
        return Wire.Frame(Wire.CommandNotFound);
    }
}
