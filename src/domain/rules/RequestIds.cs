using System.Buffers.Binary;

namespace ORV.Rules;

/// <summary>A request's id also says when the player did it, so that what arrives late still counts for that hour.</summary>
public static class RequestIds
{
    public const string Header = "X-Request-Id";

    private const int VersionWithTime = 7;
    private const int BitsBehindTime = 16;

    /// <param name="time">In Unix seconds.</param>
    public static string Create(long time) => Guid.CreateVersion7(DateTimeOffset.FromUnixTimeSeconds(time)).ToString("N");

    /// <summary>None for other ids, such as those that an older game has saved.</summary>
    public static long? FindTime(string? id)
    {
        if (!Guid.TryParseExact(id, "N", out var guid) || guid.Version != VersionWithTime)
            return null;

        ulong milliseconds = BinaryPrimitives.ReadUInt64BigEndian(guid.ToByteArray(bigEndian: true)) >> BitsBehindTime;
        return (long)milliseconds / TimeSpan.MillisecondsPerSecond;
    }
}
