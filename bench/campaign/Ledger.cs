/*
 * Tallies requests to the server by path, so that a campaign can report its deals. Books adds up
 * what the line has gathered since the last call, and ToString prints the totals.
 */
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Counts her deals with the server, and forgets the requests, of which a campaign has thousands.</summary>
internal sealed class Ledger(Line line)
{
    private static readonly (string Path, string Deal)[] Deals =
    [
        ("/crafting/craft", "things made"), ("/camp/upgrade", "buildings raised"), ("/trader/buy", "bargains at the trader's"),
        ("/paymentProduct/buyMysteryChest", "chests opened"), ("/job/collect", "jobs done by friends"),
        ("/inventory/repair", "things mended"),
        ("/errandtrader/buy", "errands run"), ("/pet/summon", "pets summoned"), ("/pet/upgrade", "pet ranks gained"),
        ("/pet/kill", "pets beaten"),
    ];

    /// <summary>
    /// Runs parallel to Deals: the same index stands for the same deal.
    /// </summary>
    private readonly int[] _counts = new int[Deals.Length];

    public void Books()
    {
        foreach (var (index, (path, _)) in Deals.Index())
            _counts[index] += line.Requests.Count(request => request.Path == path);
        // Must follow the counting; without it the next call would count the same requests twice.
        line.Forget();
    }

    public override string ToString() => string.Join(", ", Deals.Zip(_counts, (deal, count) => $"{count} {deal.Deal}"));
}
