/*
 * Turns the command line into one immutable record that the rest of the start reads. Parse has
 * SpellOut give lone options an empty value, cuts the list into pairs and folds them over a
 * default record, With making a changed copy for each pair. Bad input is reported as a
 * FormatException, which Program prints with the usage. Program also builds the record directly
 * for its picture commands, setting Album and FilmsGestures, for which With has no option.
 */
using System.Globalization;
using System.Net;
using CoreModules;
using ORV.Server;
using UIAutomation.Engine3d;

namespace ORV.Client;

/// <summary>What the command line has asked for.</summary>
public sealed record StartOptions
{
    /// <summary>
    /// Write the program as ./play throughout, also in the usages put in from other commands,
    /// because Usage replaces exactly that text.
    /// </summary>
    private const string Help = $"""
        ./play [options]
          --account fresh|veteran   a new game, or a seasoned castaway; each keeps its own progress (fresh)
          --server URL              play on this server, not on the one built in
          --data DIR                where saved files live
          --size WIDTHxHEIGHT       the window's size (1280x720)
          --language NAME           English, Dutch or German (the last one played, else the system's)
          --show                    open the workshop, until its window is closed or Ctrl+C is pressed: all that can
                                    be looked at alone, anew whenever a file is saved
          --show ASSET              open one screen, scene, template or model alone, with sample data
          --show stage:ID[:SEED[:X,Z]]   open a stage to look at, the player at its start or at that place
          --show battle:ID[.SCENE][:ENEMY,ENEMY]   look at a stage's battle, against those who wait there or these
          --frame-graph             show at F3 what the time of each frame is spent on
          --picture FILE            save a picture once all is at rest, and quit; fails if an error was logged
          --camera DIR              save a picture there every few seconds, for a machine without a display
          --automate WORD           let a program that says this word drive the game
          --hello-at ADDRESS:PORT   where that program says it (127.0.0.1:6789)
          --commands-at PORT        where that program is called back (3939)
        ./play check-assets         check all assets and name what is wrong, with file and line
        ./play check-assets --schema   write what these files may say: a schema for editors, and a page to read
        ./play bake-stages          make the ground of the hand-made stages from their plans in art/stages
        ./play samples              list the states of screens that --show knows
        ./play {DrawStagesCommand.Usage}
        ./play draw-gestures DIR stage:ID[:SEED] ...   film what hands do at each kind of place there
        ./play {ServeCommand.Usage}
        """;

    private static readonly string[] Languages = ["English", "Dutch", "German"];

    /// <summary>The help, with the command that starts this game on this system.</summary>
    public static string Usage
    {
        get
        {
            // The name of the running executable decides: ORV or ORV.exe gives ORV in the help,
            // anything else gives play. Windows gets it without the leading ./ of the other
            // systems.
            bool isDownload = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == GameWorld.Title;
            string program = isDownload ? GameWorld.Title : "play";
            return Help.Replace("./play", OperatingSystem.IsWindows() ? program : $"./{program}");
        }
    }

    /// <summary>
    /// DoNotVerify returns the path even if the directory does not exist yet; without it the result
    /// would be empty and the folder would become a relative one.
    /// </summary>
    public static string UsualDataFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "castaway");

    /// <summary>Unless one is named, a game is a new player's, and whatever is shown alone is the veteran's.</summary>
    public SampleAccount Account => NamedAccount ?? (Show is null ? SampleAccount.Fresh : SampleAccount.Veteran);

    /// <summary>
    /// Null means that none was named, which lets Account choose by Show.
    /// </summary>
    public SampleAccount? NamedAccount { get; init; }

    /// <summary>Without a trailing slash.</summary>
    public string? Server { get; init; }

    /// <summary>
    /// If null, SaveFolder uses a temporary folder when Show is set, and UsualDataFolder otherwise.
    /// </summary>
    public string? Data { get; init; }

    public (int Width, int Height) Size { get; init; } = (1280, 720);

    public string? Language { get; init; }

    /// <summary>That of the system's own texts; dates and numbers may follow another.</summary>
    public static string SystemLanguage =>
        DeviceLanguage.FindCulture(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName).EnglishName;

    /// <summary>A blank name stands for the workshop.</summary>
    public string? Show { get; init; }

    /// <summary>
    /// Empty and null differ here: an empty Show is the workshop, while null is the whole game.
    /// </summary>
    public bool IsWorkshop => Show is "";

    public bool HasFrameGraph { get; init; }

    public string? Picture { get; init; }

    public string? Camera { get; init; }

    /// <summary>The folder for pictures of the stages that <see cref="Show"/> lists, with blanks between them.</summary>
    public string? Album { get; init; }

    /// <summary>The album shows no views of the stages, but strips of what hands do there.</summary>
    public bool FilmsGestures { get; init; }

    /// <summary>Such a run has time for smooth edges, and fails on an error line.</summary>
    public bool IsForPictures => Picture is not null || Album is not null;

    public string? Automate { get; init; }

    /// <summary>
    /// This and CommandsAt have an effect only when Automate is set, since PlayCommand reads them
    /// just then.
    /// </summary>
    public IPEndPoint HelloAt { get; init; } = new(IPAddress.Loopback, GameSettings.InitSocketListenerPort);

    public int CommandsAt { get; init; } = GameSettings.TcpSocketListenerPort;

    /// <exception cref="FormatException">An option is unknown, lacks its value or has a bad one.</exception>
    public static StartOptions Parse(IEnumerable<string> arguments)
    {
        // For example, "--show --size 800x600" is spelt out as "--show", "", "--size", "800x600"
        // and makes two pairs. The "--" appended in SpellOut gives a last lone option its empty
        // value, too. A stray word lands in the first place of a pair and is refused as an unknown
        // option. When an option is repeated, the later one wins.
        var options = SpellOut(arguments).Chunk(2).Aggregate(new StartOptions(), (options, pair) => options.With(pair));
        // Checked after the last pair, because --show and --picture may come in either order.
        return options is { IsWorkshop: true, Picture: not null }
            ? throw new FormatException("--show needs the name of what --picture is to show.")
            : options;
    }

    /// <summary>An option that stands alone gets an empty value.</summary>
    private static IEnumerable<string> SpellOut(IEnumerable<string> arguments) =>
        arguments.Zip(arguments.Skip(1).Append("--")).SelectMany(pair =>
            pair is { First: ['-', '-', ..], Second: ['-', '-', ..] } ? [pair.First, ""] : new[] { pair.First });

    private StartOptions With(string[] pair)
    {
        // Called only in the arms that need a value, so the empty one that SpellOut adds is an
        // error for --data but not for --show, which reads pair[1] itself.
        string Value() => pair is [_, { Length: > 0 } value] ? value : throw new FormatException($"{pair[0]} needs a value.");

        return pair[0] switch
        {
            "--account" => this with { NamedAccount = ServeCommand.ParseAccount(Value()) },
            "--server" => this with { Server = ParseServer(Value()) },
            "--data" => this with { Data = Value() },
            "--size" => this with { Size = ParseSize(Value()) },
            "--language" => this with { Language = ParseLanguage(Value()) },
            "--show" => this with { Show = pair[1] },
            "--frame-graph" => this with { HasFrameGraph = true },
            "--picture" => this with { Picture = Value() },
            "--camera" => this with { Camera = Value() },
            "--automate" => this with { Automate = Value() },
            "--hello-at" => this with { HelloAt = IPEndPoint.Parse(Value()) },
            "--commands-at" => this with { CommandsAt = ParsePort(Value()) },
            _ => throw new FormatException($"There is no option {pair[0]}."),
        };
    }

    /// <summary>
    /// Returns the spelling of the list and not the one typed, so "german" becomes "German".
    /// </summary>
    private static string ParseLanguage(string text) =>
        Array.Find(Languages, language => language.Equals(text, StringComparison.OrdinalIgnoreCase))
        ?? throw new FormatException($"{text} is none of the game's languages: {string.Join(", ", Languages)}.");

    private static string ParseServer(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var url) && url.Scheme is "http" or "https"
            ? text.TrimEnd('/')
            : throw new FormatException($"{text} is no web address.");

    /// <summary>
    /// Parsing as ushort keeps the port to 65535 at most, and zero is refused separately.
    /// </summary>
    private static int ParsePort(string text) =>
        ushort.TryParse(text, out ushort port) && port != 0 ? port : throw new FormatException($"{text} is no port.");

    /// <summary>
    /// Needs exactly two numbers around a small x: "1280x720" gives (1280, 720), while "1280X720"
    /// stays in one piece and is refused. The product is zero only if a side is, as in "800x0"; two
    /// large sides can overflow the int, but not to zero, because their true product is below 2^32.
    /// </summary>
    private static (int, int) ParseSize(string text) =>
        text.Split('x') is [var across, var down]
        && ushort.TryParse(across, out ushort width) && ushort.TryParse(down, out ushort height) && width * height != 0
            ? (width, height)
            : throw new FormatException($"{text} is no size like 1920x1080.");
}
