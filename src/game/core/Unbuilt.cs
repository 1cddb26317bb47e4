namespace ORV;

/// <summary>Marks the places where the game reaches a feature that does not exist yet.</summary>
public static class Unbuilt
{
    public const string Ending = " is not built yet.";

    /// <summary>Says in the log that <paramref name="feature"/> was asked for and nothing happened.</summary>
    public static void Reached(string feature) => Log.Warning(feature + Ending);
}
