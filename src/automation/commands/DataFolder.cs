using static UIAutomation.Engine3d.AutomationLogger;

namespace UIAutomation.Engine3d;

/// <summary>The only files that commands can reach: whatever lies outside the game's data folder does not exist.</summary>
public sealed class DataFolder : Component
{
    public const string DefaultScreenshot = "ScreenshotEngine.png";

    public string Root => Path.TrimEndingDirectorySeparator(Path.GetFullPath(World.Application.DataDirectory));

    public static string PathOfScreenshot(string folder, string name) =>
        Path.Combine(folder, name == "" ? DefaultScreenshot : name);

    /// <summary>The full paths of the files that lie directly in a folder.</summary>
    public string[] List(string folder) => Inside(folder) is { } path && Directory.Exists(path) ? Directory.GetFiles(path) : [];

    public byte[]? Read(string file) => Inside(file) is { } path && File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>The file is there when this frame has been drawn.</summary>
    public void TakeScreenShotAndSave(string folder = "", string name = "")
    {
        LogStep("Start taking screenshot", FilterGroup.PerformanceFilter);
        if (Inside(PathOfScreenshot(folder, name)) is { } path)
            StartRoutine(SaveWhenDrawn(path));
    }

    /// <summary>So that nobody takes the picture of an earlier run for one of this.</summary>
    internal void DeleteOldScreenshot()
    {
        if (Directory.Exists(Root))
            File.Delete(Path.Combine(Root, DefaultScreenshot));
    }

    private IEnumerator<Wait> SaveWhenDrawn(string path)
    {
        yield return Wait.EndOfFrame;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, World.Rendering.CaptureScreen().EncodePng());
        LogStep("Screenshot taken", FilterGroup.PerformanceFilter);
    }

    private string? Inside(string path)
    {
        string full = Path.GetFullPath(path, Root);
        bool isBelow = full == Root || full.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        return isBelow && !LeadsThroughLink(full) ? full : null;
    }

    /// <summary>A link may point anywhere. The data folder itself may be one.</summary>
    private bool LeadsThroughLink(string path) =>
        path.Length > Root.Length
        && (new FileInfo(path).LinkTarget is not null || LeadsThroughLink(Path.GetDirectoryName(path)!));
}
