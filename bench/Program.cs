// Some play the game instead of timing it, such as "campaign", "wild" and "spree": they fail if anything goes wrong in it.
using System.Globalization;
using Bench;

// As in the game: players read numbers off the screen.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

var all = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(IBenchmark)))
    .Select(type => (IBenchmark)Activator.CreateInstance(type)!)
    .OrderBy(benchmark => benchmark.Name)
    .ToList();

if (args.Except(all.Select(benchmark => benchmark.Name)).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"There is no benchmark '{unknown}'. There are: {string.Join(", ", all.Select(b => b.Name))}");
    return 2;
}

int missed = all.Where(benchmark => args.Length == 0 || args.Contains(benchmark.Name)).Count(benchmark =>
    !(benchmark.NeedsPlayersCode && !PlayersCode.IsRunning ? PlayersCode.Run(benchmark.Name) : Run(benchmark)));
return missed == 0 ? 0 : 1;

static bool Run(IBenchmark benchmark)
{
    Console.WriteLine($"== {benchmark.Name}");
    bool met = benchmark.Run();
    Console.WriteLine(met ? "target met\n" : "TARGET MISSED\n");
    return met;
}
