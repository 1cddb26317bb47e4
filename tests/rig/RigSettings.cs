using ORV.Server;

namespace ORV.Tests;

/// <summary>Everything that can be chosen about a rig.</summary>
public sealed record RigSettings
{
    public SampleAccount Account { get; init; } = SampleAccount.Veteran;

    /// <summary>For the game and the server. The environment's RIG_SEED tries all tests that name none with another.</summary>
    public int Seed { get; init; } = int.TryParse(Environment.GetEnvironmentVariable("RIG_SEED"), out int seed) ? seed : 1;

    /// <summary>Its offset is the device's time zone.</summary>
    public DateTimeOffset Now { get; init; } = new(2030, 3, 12, 9, 0, 0, TimeSpan.Zero);

    public string Language { get; init; } = "English";

    /// <summary>Whether the short lessons start. The veteran has had them all: see <c>LessonVerbs.HasNotHad</c>.</summary>
    public bool Lessons { get; init; }

    /// <summary>Whether the game knows the server for one inside its own program.</summary>
    public bool IsAtHome { get; init; }

    /// <summary>Changes the bindings before anything is made.</summary>
    public Action<Container>? Bind { get; init; }

    /// <summary>Files that add to the real assets or replace them, by their path with extension.</summary>
    public Dictionary<string, string>? Assets { get; init; }

    public Func<ServerSettings, ServerSettings> Server { get; init; } = settings => settings;
}
