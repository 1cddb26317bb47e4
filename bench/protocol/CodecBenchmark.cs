using System.Diagnostics;
using Google.Protobuf;
using ORV.Proto;
using ORV.Proto.Tests;

namespace Bench;

/// <summary>Our codec against Google.Protobuf on the same bytes: it must be no slower and allocate no more.</summary>
internal sealed class CodecBenchmark : IBenchmark
{
    private const int Rounds = 100;
    private static readonly TimeSpan RoundLength = TimeSpan.FromMilliseconds(10);

    private readonly ProtoSerializer codec = new();

    public string Name => "codec";

    public bool Run()
    {
        Console.WriteLine($"{"",-24}{"ours",26}{"Google.Protobuf",26}");
        bool design = Compare("game design", GameDesign());
        bool player = Compare("player", Player());
        return design && player;
    }

    /// <summary>Sixteen of each of the 26 kinds of definition.</summary>
    private static GodMessage GameDesign() => new()
    {
        message_balancing = new SampleMessages(type => type == typeof(BalancingProfile) ? 16 : 3).Make<BalancingProfile>(),
    };

    /// <summary>Every payload but the game-design data, with full bags.</summary>
    private static GodMessage Player()
    {
        var envelope = new SampleMessages(type => type == typeof(Inventory) ? 40 : 4).Make<GodMessage>();
        envelope.message_balancing = null;
        envelope.message_search_list = null;
        return envelope;
    }

    private bool Compare(string name, GodMessage ours)
    {
        byte[] bytes = codec.Serialize(ours);
        var parser = Reference.GodMessage.Parser;
        var theirs = parser.ParseFrom(bytes);
        if (!bytes.AsSpan().SequenceEqual(theirs.ToByteArray()))
            throw new InvalidOperationException($"The two codecs disagree about the bytes of '{name}'.");

        Console.WriteLine($"{name}, {bytes.Length:N0} bytes");
        bool encode = Race("encode", () => codec.Serialize(ours), theirs.ToByteArray);
        bool decode = Race("decode", () => codec.Deserialize<GodMessage>(bytes), () => parser.ParseFrom(bytes));
        return encode && decode;
    }

    /// <summary>The two take turns and each one's best round counts, which leaves out warm-up and most noise.</summary>
    private static bool Race(string name, Func<object> ours, Func<object> theirs)
    {
        var rounds = Enumerable.Range(0, Rounds).Select(_ => (Ours: Measure(ours), Theirs: Measure(theirs))).ToList();
        var ourBest = rounds.Select(round => round.Ours).MinBy(cost => cost.Microseconds);
        var theirBest = rounds.Select(round => round.Theirs).MinBy(cost => cost.Microseconds);

        Console.WriteLine($"  {name,-22}{ourBest,26}{theirBest,26}");
        return ourBest.Microseconds <= theirBest.Microseconds && ourBest.Bytes <= theirBest.Bytes;
    }

    private static Cost Measure(Func<object> work)
    {
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        int calls = 0;
        for (; Stopwatch.GetElapsedTime(start) < RoundLength || calls == 0; calls++)
            GC.KeepAlive(work());
        double microseconds = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        return new Cost(microseconds / calls, (GC.GetAllocatedBytesForCurrentThread() - allocated) / calls);
    }

    /// <summary>What one call takes and allocates.</summary>
    private readonly record struct Cost(double Microseconds, long Bytes)
    {
        public override string ToString() => $"{Microseconds:N1} µs {Bytes,9:N0} B";
    }
}
