namespace SceneEngine.Window;

/// <summary>How the window opens.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "Game";

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>
    /// Four samples a pixel. On by default where there is a graphics card; drawing in software is too slow for it.
    /// </summary>
    public bool SmoothsEdges { get; init; } =
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

    /// <summary>Without it only captured frames are painted, which lets a long run pass quickly.</summary>
    public bool PaintsEachFrame { get; init; } = true;

    /// <summary>Off, frames follow each other as fast as they can be drawn.</summary>
    public bool LimitsFrameRate { get; init; } = true;
}
