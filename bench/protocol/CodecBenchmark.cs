/*
 * Builds two large messages and races our codec against Google's at encoding and decoding them.
 * Compare first makes sure that both produce the same bytes, then IsNoDearer times each task and
 * compares time and memory. Each comparison is run and printed even if an earlier one failed, as
 * the results are combined only at the end.
 */
using Google.Protobuf;
using ORV.Proto;
using ORV.Proto.Tests;

namespace Bench;

/// <summary>Our codec against Google.Protobuf on the same bytes: it must be no slower and allocate no more.</summary>
internal sealed class CodecBenchmark : IBenchmark
{
    private readonly ProtoSerializer codec = new();

    public string Name => "codec";

    public bool Run()
    {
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
        // The envelope is filled whole and then loses these two payloads, so neither weighs on the
        // player's figures.
        envelope.message_balancing = null;
        envelope.message_search_list = null;
        return envelope;
    }

    private bool Compare(string name, GodMessage ours)
    {
        byte[] bytes = codec.Serialize(ours);
        var parser = Reference.GodMessage.Parser;
        // Their message is parsed from our bytes, so both sides encode the same content; if the
        // bytes differed, the times would compare unlike work.
        var theirs = parser.ParseFrom(bytes);
        if (!bytes.AsSpan().SequenceEqual(theirs.ToByteArray()))
            throw new InvalidOperationException($"The two codecs disagree about the bytes of '{name}'.");

        Console.WriteLine($"{name}, {bytes.Length:N0} bytes");
        bool encode = IsNoDearer("encode", () => codec.Serialize(ours), theirs.ToByteArray);
        bool decode = IsNoDearer("decode", () => codec.Deserialize<GodMessage>(bytes), () => parser.ParseFrom(bytes));
        return encode && decode;
    }

    private static bool IsNoDearer(string task, Func<object> ours, Func<object> theirs)
    {
        var costs = Race.Run(($"{task}, ours", ours), ($"{task}, Google's", theirs));
        // Costs come in the order of the entries, ours first. Both measures must hold, and a tie
        // passes.
        return costs[0].Microseconds <= costs[1].Microseconds && costs[0].Bytes <= costs[1].Bytes;
    }
}
