using ORV.Server;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>
/// Plays the whole story by clicks, from the logo to the lit beacon and through the four gates, and prints how each stage went.
/// </summary>
/// <remarks>
/// <c>CAMPAIGN_SEED</c> is the first seed and <c>CAMPAIGN_SEEDS</c> the number of players. <c>CAMPAIGN_FROM</c> is a stage before
/// which they go on, from what an earlier run with the same seed has kept.
/// </remarks>
internal sealed class CampaignPlay : IBenchmark
{
    public string Name => "campaign";

    public bool Run()
    {
        int failures = 0;
        foreach (int seed in Enumerable.Range(Setting.Read("CAMPAIGN_SEED", 1), Setting.Read("CAMPAIGN_SEEDS", 1)))
        {
            try
            {
                var census = new Census();
                using var rig = new Rig(new RigSettings
                {
                    Seed = seed,
                    Account = SampleAccount.Fresh,
                    Lessons = true,
                    Bind = census.Joins,
                });
                int from = Setting.Read("CAMPAIGN_FROM", 0);
                new Campaigner(rig, seed).Plays(from > 0 ? from : null);
                Console.WriteLine(census);
            }
            catch (Exception failure)
            {
                failures++;
                Console.WriteLine($"Seed {seed}: {failure}");
            }
        }
        return failures == 0;
    }
}
