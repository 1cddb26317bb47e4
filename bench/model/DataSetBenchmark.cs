/*
 * Grows the sample game data to 2,000 definitions, turns it into bytes and into a cached model,
 * and races four ways of reading it. GrowSampleData makes the profile, which Run serializes once
 * and converts once to fill an in-memory cache. The timed actions then read those bytes, that
 * profile and that cache, so all must be ready before Race.Run. The verdict compares the times
 * with each other and not with fixed limits, so it does not hang on the speed of the machine.
 */
using ORV.Builder;
using ORV.Models;
using ORV.Persistence;
using ORV.Proto;
using ORV.Server;

namespace Bench;

/// <summary>
/// A data set of 2,000 definitions must become models in less time than decoding its bytes and ten passes over them take,
/// and come from the cache no slower than it is built from the server's bytes.
/// </summary>
internal sealed class DataSetBenchmark : IBenchmark
{
    private const int Definitions = 2000;
    private const int Passes = 10;

    private readonly ProtoSerializer _codec = new();

    public string Name => "dataset";

    public bool Run()
    {
        var profile = GrowSampleData();
        byte[] bytes = _codec.Serialize(profile);
        using var cache = new MemoryStream();
        BinaryStore.Write(cache, BalancingConverter.Convert(profile));
        Console.WriteLine(
            $"{Count(profile):N0} definitions: {bytes.Length:N0} bytes on the wire, {cache.Length:N0} in the cache");

        double[] times = [.. Race.Run(
            ("decode", () => _codec.Deserialize<BalancingProfile>(bytes)),
            ("ten passes", () => AddUp(bytes)),
            ("convert", () => BalancingConverter.Convert(profile)),
            ("load from the cache", () => Load(cache))).Select(cost => cost.Microseconds)];
        // The times are taken by position, so this order must match that of the entries handed to
        // Race.Run.
        var (decode, passes, convert, load) = (times[0], times[1], times[2], times[3]);
        return convert < decode + passes && load <= decode + convert;
    }

    /// <summary>The game's own data, with renamed copies of the kinds that grow with a game until there are enough.</summary>
    private BalancingProfile GrowSampleData()
    {
        var profile = new DesignFiles().Profile;
        // Taken before the profile grows, so each round adds copies of the first sample and not of
        // copies.
        byte[] sample = _codec.Serialize(profile);
        for (int copy = 1; Count(profile) < Definitions; copy++)
        {
            // Decoding afresh gives new objects, so renaming them leaves those already in the
            // profile alone.
            var more = _codec.Deserialize<BalancingProfile>(sample);
            Append(profile.items, more.items, item => item.type += copy);
            Append(profile.recipes, more.recipes, recipe => recipe.type += copy);
            Append(profile.enemies, more.enemies, enemy => enemy.type += copy);
            Append(profile.combat_actions, more.combat_actions, action => action.type += copy);
            Append(profile.buildings, more.buildings, building => building.type += copy);
            Append(profile.buffs, more.buffs, buff => buff.type += copy);
            Append(profile.pois, more.pois, poi => poi.type += copy);
        }

        return profile;

        void Append<T>(List<T> list, List<T> copies, Action<T> rename)
        {
            copies.ForEach(rename);
            // Cuts the last batch to size: with 1,990 definitions present, 10 of 30 copies go in,
            // and later lists in the round add none.
            list.AddRange(copies.Take(Definitions - Count(profile)));
        }
    }

    /// <summary>
    /// A list of any class derived from Extensible counts, because IEnumerable is covariant; other
    /// properties and null add 0.
    /// </summary>
    private static int Count(BalancingProfile profile) => typeof(BalancingProfile).GetProperties()
        .Sum(property => (property.GetValue(profile) as IEnumerable<Extensible>)?.Count() ?? 0);

    private static long AddUp(byte[] bytes)
    {
        long sum = 0;
        for (int pass = 0; pass < Passes; pass++)
        {
            foreach (byte value in bytes)
                sum += value;
        }

        return sum;
    }

    private static BalancingModel Load(MemoryStream cache)
    {
        // Writing and each earlier load leave the stream at its end, so it must be rewound.
        cache.Position = 0;
        return BinaryStore.Read<BalancingModel>(cache);
    }
}
