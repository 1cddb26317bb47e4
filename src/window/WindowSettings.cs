namespace SceneEngine.Window;

/// <summary>How the window opens.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "Game";

    /// <summary>The path of a picture.</summary>
    public string? Icon { get; init; }

    /// <summary>Fills the window until the first picture is ready.</summary>
    public Color FirstColor { get; init; } = Color.Black;

    /// <summary>Drawn with each picture, in place of the system's cursor of that shape.</summary>
    public IReadOnlyDictionary<CursorShape, CursorPicture> Cursors { get; init; } = new Dictionary<CursorShape, CursorPicture>();

    /// <summary>On a display of high density, it gets more pixels than this.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Drawing in software is too slow for samples.</summary>
    public EdgeSmoothing Edges { get; init; } = Desktop.HasGraphicsCard ? EdgeSmoothing.Samples : EdgeSmoothing.Filter;

    /// <summary>
    /// Without it only captured frames are painted, which lets a long run pass quickly. What loads leave behind then stays in
    /// memory: the window returns it with the first picture after each.
    /// </summary>
    public bool PaintsEachFrame { get; init; } = true;

    /// <summary>Off, no picture waits for the display or for the target frame rate.</summary>
    public bool LimitsFrameRate { get; init; } = true;
}
