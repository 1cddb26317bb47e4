namespace ORV.Utils;

/// <summary>Notes each step on the way to the island map, so that a log shows where a start hung or spent its time.</summary>
public static class LoadingLog
{
    public const string Prefix = "Loaded: ";

    /// <summary>The last step of a start.</summary>
    public const string MapVisible = "MapVisible";

    public static void Done(string step) => Log.Info(Prefix + step);
}
