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
        if (File.Exists(path) && File.ReadAllText(path).Split(' ') is [var known, var number] && int.TryParse(number, out last))
        {
            if (known == $"{fingerprint}")
                return last;
        }

        // Going by the clock keeps the number rising also when the file has been lost.
        int version = Math.Max(last + 1, (int)(now / TimeSpan.SecondsPerMinute));
        File.WriteAllText(path, $"{fingerprint} {version}");
        return version;
    }
}
