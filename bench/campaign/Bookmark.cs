/*
 * Copies one seed's server data, the rig's data directory and the present moment into a folder of
 * their own for each stage, and brings them back. Keeps replaces an older copy for the same stage;
 * Opens moves the clock, writes the kept files over the live ones and restarts the server on them.
 */
using System.Globalization;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Keeps a seed's game as it was before each stage, so that the journey can go on from there another time.</summary>
internal sealed class Bookmark(Rig rig)
{
    private string FolderOf(int stage) => Path.Combine(AppContext.BaseDirectory, "campaign", $"{rig.Seed}", $"{stage}");

    /// <summary>The game must not be running.</summary>
    public void Keeps(int stage)
    {
        string folder = FolderOf(stage);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Copy(rig.ServerSettings.DataFolder, Path.Combine(folder, "server"));
        Copy(rig.DataDirectory, Path.Combine(folder, "data"));
        // The "o" format keeps fractions of a second and the offset, so Opens reads back the very
        // same moment.
        File.WriteAllText(Path.Combine(folder, "now"), rig.Now.ToString("o"));
    }

    public void Opens(int stage)
    {
        string folder = FolderOf(stage);
        rig.Jump(DateTimeOffset.Parse(File.ReadAllText(Path.Combine(folder, "now")), CultureInfo.InvariantCulture) - rig.Now);
        Copy(Path.Combine(folder, "server"), rig.ServerSettings.DataFolder);
        Copy(Path.Combine(folder, "data"), rig.DataDirectory);
        rig.RestartServer();
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Files whose names end in "lock" stay behind.
            if (!file.EndsWith("lock"))
                File.Copy(file, copy, overwrite: true);
        }
    }
}
