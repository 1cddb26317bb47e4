using System.Diagnostics;
using ORV.Services;

namespace ORV.Server;

/// <summary>Numbers the island so that every change of it counts up: clients reload theirs only for a higher number.</summary>
internal static class IslandVersion
{
    private const string FileName = "island-version.txt";

    /// <param name="fingerprint">Differs whenever the island does.</param>
    public static int Get(string dataFolder, int fingerprint, long now)
    {
        string path = Path.Combine(dataFolder, FileName);
        int last = 0;
        string saved = "";
        Try(() => saved = File.Exists(path) ? File.ReadAllText(path) : "");
        if (saved.Split(' ') is [var known, var number] && int.TryParse(number, out last) && known == $"{fingerprint}")
            return last;

        // Going by the clock keeps the number rising also when the file has been lost.
        int version = Math.Max(last + 1, (int)(now / TimeSpan.SecondsPerMinute));
        Try(() => File.WriteAllText(path, $"{fingerprint} {version}"));
        return version;
    }

    /// <summary>Without the file, clients only fetch the island once more.</summary>
    private static void Try(Action access)
    {
        try
        {
            access();
        }
        catch (Exception problem) when (SavedFiles.IsOutOfReach(problem))
        {
            Trace.TraceWarning($"The local server goes on without {FileName}: {problem.Message}");
        }
    }
}
