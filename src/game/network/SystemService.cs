namespace ORV.Services;

/// <summary>Brings the game from the start screen to its first state. Only its progress message exists so far.</summary>
public class SystemService
{
    /// <summary>What is being loaded, and how much that adds to a bar that ends at 1.</summary>
    public readonly record struct LoadingProgressMessage(string Message, float Progress);
}
