using MemoryPack;
using ORV.Proto;

namespace ORV.Persistence;

/// <summary>Stores a wire record that a model keeps in the form in which it travels.</summary>
internal sealed class WireRecordFormatter<T> : MemoryPackFormatter<T>
    where T : Extensible, new()
{
    private readonly ProtoSerializer _codec = new();

    public override void Serialize<TBuffer>(ref MemoryPackWriter<TBuffer> writer, scoped ref T? record) =>
        writer.WriteUnmanagedArray(record is null ? null : _codec.Serialize(record));

    public override void Deserialize(ref MemoryPackReader reader, scoped ref T? record) =>
        record = reader.ReadUnmanagedArray<byte>() is { } bytes ? _codec.Deserialize<T>(bytes) : null;
}
