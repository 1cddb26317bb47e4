/*
 * Shortens the tests to one call per conversion, with one codec shared by all.
 */
namespace ORV.Proto.Tests;

/// <summary>The codec in terms of hexadecimal text, such as "08 05".</summary>
internal static class Wire
{
    public static ProtoSerializer Codec { get; } = new();

    public static string Encode(object value) => Hex(Codec.Serialize(value));

    public static T Decode<T>(string hex) => (T)Decode(typeof(T), hex);

    public static object Decode(Type type, string hex) => Codec.Deserialize(Bytes(hex), null, type);

    /// <summary>
    /// Spaces are dropped wherever they stand, so tests may use wider gaps to group bytes.
    /// </summary>
    public static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    public static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');
}
