using System.Text;

namespace poSerializer;

/// <summary>Writes the binary key table: a mark, the number of keys, then id, dev-text flag and texts of each.</summary>
public static class Writer
{
    /// <summary>"LKT1", the first four bytes of every table.</summary>
    internal const uint Mark = 0x31544B4C;

    public static void Serialize(Stream stream, Dictionary<Key, Localization> table)
    {
        stream.Position = 0;
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(table.Count);
        foreach (var (key, texts) in table)
        {
            writer.Write(key.Id);
            writer.Write(texts.IsDevText);
            writer.Write(texts.Values.Length);
            foreach (string value in texts.Values)
                writer.Write(value);
        }
    }
}
