namespace SceneEngine;

/// <summary>What a world must be told when it is made.</summary>
public sealed record WorldSettings
{
    /// <summary>The folder of the shipped assets; a world without one has none.</summary>
    public string? AssetRoot { get; init; }

    /// <summary>Folders whose files add to the shipped ones or take their place; the last one wins.</summary>
    public IReadOnlyList<string> AssetOverlays { get; init; } = [];

    /// <summary>For worlds that follow one another in one process. Alone, a world reads each file once and needs none.</summary>
    public ParsedFiles? ParsedFiles { get; init; }

    /// <summary>Tells date and time of day. No frame moves it: whoever steps the world by hand brings one to steer.</summary>
    public TimeProvider Calendar { get; init; } = TimeProvider.System;

    /// <summary>
    /// The program's say in each container that the game builds, after the game's own bindings and before anything is made.
    /// The engine only passes it on.
    /// </summary>
    public Action<Container>? SetupContainer { get; init; }

    /// <summary>The folder for saved files. The engine only passes it on.</summary>
    public string DataDirectory { get; init; } = Path.Combine(Path.GetTempPath(), $"world-{Guid.NewGuid():N}");

    public string ProductName { get; init; } = "Game";

    public string Version { get; init; } = "1.0.0";

    /// <summary>The English name of the player's language, as in "German".</summary>
    public string SystemLanguage { get; init; } = "English";

    /// <summary>In pixels, until a window says otherwise.</summary>
    public Vector2 ScreenSize { get; init; } = new(1920, 1080);

    /// <summary>
    /// The most engine time that one frame passes on, before scaling. With a window, a hiccup must not be a leap.
    /// </summary>
    public float LongestFrame { get; init; } = float.PositiveInfinity;

    /// <summary>The nearest folder "assets" at or above the running program.</summary>
    /// <exception cref="MissingAssets">There is none.</exception>
    public static string FindAssetRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            string candidate = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(candidate))
                return candidate;
        }
        throw new MissingAssets(AppContext.BaseDirectory);
    }
}
