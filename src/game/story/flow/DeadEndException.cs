namespace ORV.Flow;

/// <summary>Ends a strand that lacks what it needs: with a warning, and the player gets back what the graph holds.</summary>
public sealed class DeadEndException(string whatIsMissing) : Exception(whatIsMissing);
