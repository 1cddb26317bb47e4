/*
 * Feeds broken input to the decoder and demands a ProtoException that gives the reason. The listed
 * cases pin single rules, two tests watch the cost in stack and memory, and the last one damages a
 * sound message at random.
 */
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>Whatever arrives, the decoder gives a message or a clear error, at no great cost.</summary>
public class HostileBytesTests
{
    /// <summary>
    /// Some cases catch numbers cut to 32 bits: the length 81 80 80 80 10 is 2^32 + 1 and would
    /// shrink to 1, which fits the single byte left, and the header D8 80 80 80 10 would shrink to
    /// the valid 58. Byte positions in the reasons count from 0.
    /// </summary>
    [Theory]
    [InlineData("58", "cut off")]
    [InlineData("58 80", "cut off")]
    [InlineData("60 01 80", "at byte 2: a number is cut off")]
    [InlineData("58 FF FF FF FF FF FF FF FF FF FF 01", "longer than ten bytes")]
    [InlineData("0A 05 61", "needs 5 bytes, but 1 are left")]
    [InlineData("0A FF FF FF FF FF FF FF FF FF 01", "needs 18446744073709551615 bytes")]
    [InlineData("0A 81 80 80 80 10 61", "needs 4294967297 bytes")]
    [InlineData("19 01 02 03", "needs 8 bytes")]
    [InlineData("52 01 08 05", "at byte 2: a number is cut off")] // the value lies beyond its sub-message
    [InlineData("52 02 12 02 20 01", "needs 2 bytes, but 0 are left")]
    [InlineData("62 01 80 01", "cut off")]
    [InlineData("22 06 C2 02 03 00 00 80", "needs 4 bytes, but 3 are left")]
    [InlineData("08 01", "field 1 is Varint, but must be LengthDelimited")]
    [InlineData("5A 01 01", "field 11 is LengthDelimited, but must be Varint")]
    [InlineData("55 00 00 00 00", "field 10 is Fixed32")]
    [InlineData("60 01 65 00 00 00 00", "field 12 is Fixed32")]
    [InlineData("22 03 90 03 01", "must be Fixed32")]
    [InlineData("1E", "no wire type 6")]
    [InlineData("00 58 01", "no valid field number")]
    [InlineData("D8 80 80 80 10 01", "no valid field number")]
    [InlineData("1B 08 01", "group 3 never ends")]
    [InlineData("1C", "group 3 ends but is not open")]
    [InlineData("1B 24", "group 4 ends but is not open")]
    [InlineData("58 01 9A 01 04 0A 02 08 1E", "30 is no constant of QuestType")]
    public void IsRefusedWithItsReason(string hex, string reason) =>
        Assert.Contains(reason, Assert.Throws<ProtoException>(() => Decode<GodMessage>(hex)).Message);

    [Fact]
    public void EndlessNestingDoesNotOverflowTheStack()
    {
        // 1B opens group 3, here a million times. A stack overflow would end the whole test
        // process, so the decoder has to stop at a depth limit.
        byte[] openingGroups = [.. Enumerable.Repeat((byte)0x1B, 1_000_000)];

        Assert.Contains("too deep", Assert.Throws<ProtoException>(() => Codec.Deserialize<GodMessage>(openingGroups)).Message);
    }

    [Theory]
    [InlineData("0A")]
    [InlineData("1A")]
    [InlineData("22")]
    [InlineData("62")]
    public void AClaimedLengthIsNotAllocated(string header)
    {
        // 80 80 80 80 04 is 4 × 2^28, or 1,073,741,824 bytes, of which one is there.
        byte[] claimsAGigabyte = Bytes($"{header} 80 80 80 80 04 00");
        // Fetched before the count begins, so that creating the shared codec is not measured. The
        // counter covers this thread only, and tests running beside it do not disturb it.
        var codec = Codec;
        long before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Throws<ProtoException>(() => codec.Deserialize<GodMessage>(claimsAGigabyte));

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void RandomDamageNeverRaisesAnythingButAProtoException()
    {
        byte[] sound = Codec.Serialize(new SampleMessages(_ => 1).Make<GodMessage>());
        // The fixed seed makes a reported round repeatable.
        var random = new Random(7);
        for (int round = 0; round < 5000; round++)
        {
            // Every fourth round also cuts the end off. The others work on a fresh copy, so damage
            // does not add up.
            byte[] damaged = round % 4 == 0 ? sound[..random.Next(1, sound.Length)] : [.. sound];
            damaged[random.Next(damaged.Length)] = (byte)random.Next(256);

            var error = Record.Exception(() => Codec.Deserialize<GodMessage>(damaged));

            Assert.True(error is null or ProtoException, $"Round {round}: {error}");
        }
    }
}
