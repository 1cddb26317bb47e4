using ORV.Ui;

namespace Bench.Wild;

/// <summary>
/// Plays by random clicks from many points of the campaign, with broken connections, jumps of the clock and crashes. No error
/// line may come, there must always be a way to the map and into the next stage, and there client and server must agree.
/// </summary>
/// <remarks>
/// <c>WILD_SEED</c> is the first seed and <c>WILD_GAMES</c> the number of games. A seed always begins at the same point;
/// <c>WILD_FROM</c> leaves out all others, as in <c>WILD_FROM=camp</c>. <c>WILD_DEEDS</c> is how much is told of a failure.
/// </remarks>
internal sealed class WildPlay : IBenchmark
{
    private readonly Dictionary<string, (int Games, int Failures, double Hours)> _played = [];
    private readonly HashSet<ScreenType> _seen = [];

    public string Name => "wild";

    public bool Run()
    {
        string from = Environment.GetEnvironmentVariable("WILD_FROM") ?? "";
        foreach (int seed in Enumerable.Range(Setting.Read("WILD_SEED", 1), int.MaxValue / 2)
            .Where(seed => WildStart.Of(seed).Name.StartsWith(from)).Take(Setting.Read("WILD_GAMES", WildStart.All.Count)))
        {
            PlayGame(seed);
        }

        foreach (var (name, (games, failures, hours)) in _played)
            Console.WriteLine($"  {name,-12}{games,4} games {hours,6:F1} hours {failures,4} failed");
        Console.WriteLine($"Never seen: {string.Join(", ", Enum.GetValues<ScreenType>().Except(_seen))}");
        Console.WriteLine(
            $"{_played.Values.Sum(one => one.Failures)} games failed in {_played.Values.Sum(one => one.Hours):F1} hours of play");
        return _played.Values.All(one => one.Failures == 0);
    }

    private void PlayGame(int seed)
    {
        var start = WildStart.Of(seed);
        WildGame? game = null;
        int failures = 0;
        try
        {
            using var rig = start.Create(seed);
            game = new WildGame(rig, seed, start.Stages);
            game.Play();
        }
        catch (Exception failure)
        {
            failures = 1;
            Console.WriteLine($"Seed {seed}, from {start.Name}: {failure.Message}");
            Console.WriteLine($"  after {game?.Journal.TellLast(Setting.Read("WILD_DEEDS", 30))}");
        }

        double seconds = game?.Seconds ?? 0;
        Console.WriteLine($"Seed {seed}, from {start.Name}: {seconds / 60:F0} minutes");
        _seen.UnionWith(game?.Journal.Seen ?? []);
        var (games, failed, hours) = _played.GetValueOrDefault(start.Name);
        _played[start.Name] = (games + 1, failed + failures, hours + TimeSpan.FromSeconds(seconds).TotalHours);
    }
}
