namespace ORV.Networking;

/// <summary>Writes the transport's errors to the log, each behind the name of the division that met it.</summary>
public static class HttpLogHelper
{
    private const string Separator = " - ";

    public static void Error(string division, string text) => LoggingService.LogError(division + Separator + text);

    public static void Exception(string division, string text, Exception exception) => Error(division, text + exception);
}
