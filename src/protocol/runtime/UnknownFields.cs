using System.Runtime.InteropServices;

namespace ORV.Proto;

/// <summary>The fields that a message does not declare, headers included, byte for byte as they arrived.</summary>
public sealed class UnknownFields
{
    private readonly List<byte> bytes = [];

    public ReadOnlySpan<byte> Bytes => CollectionsMarshal.AsSpan(bytes);

    internal void Append(ReadOnlySpan<byte> field) => bytes.AddRange(field);
}
