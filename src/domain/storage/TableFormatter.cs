/*
 * Writes a count and then key and value in turn, and reads them back in the same sequence, so both
 * methods must change together. BinaryStore registers it for the open generic type.
 */
using MemoryPack;
using ORV.Helper;

namespace ORV.Persistence;

/// <summary>Stores a table as its entries in their order.</summary>
internal sealed class TableFormatter<TKey, TValue> : MemoryPackFormatter<SerializableDictionary<TKey, TValue>>
    where TKey : notnull
{
    public override void Serialize<TBuffer>(
        ref MemoryPackWriter<TBuffer> writer, scoped ref SerializableDictionary<TKey, TValue>? table)
    {
        if (table is null)
        {
            writer.WriteNullCollectionHeader();
            return;
        }

        writer.WriteCollectionHeader(table.Count);
        foreach (var (key, value) in table)
        {
            writer.WriteValue(key);
            writer.WriteValue(value);
        }
    }

    public override void Deserialize(ref MemoryPackReader reader, scoped ref SerializableDictionary<TKey, TValue>? table)
    {
        table = reader.TryReadCollectionHeader(out int count) ? [] : null;
        table?.EnsureCapacity(count);
        // For a null table the count is below one, so the loop never touches it. A key that comes
        // twice makes Add throw.
        for (int i = 0; i < count; i++)
            table!.Add(reader.ReadValue<TKey>()!, reader.ReadValue<TValue>()!);
    }
}
