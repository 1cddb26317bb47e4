using System.Text;

namespace poSerializer;

/// <summary>Reads what <see cref="Writer"/> wrote.</summary>
public static class Reader
{
    /// <summary>Null when the stream holds something else than a key table; a table that is cut short throws.</summary>
    public static Dictionary<Key, Localization>? Serialize(Stream stream)
    {
        stream.Position = 0;
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        if (stream.Length < sizeof(uint) || reader.ReadUInt32() != Writer.Mark)
            return null;

        var table = new Dictionary<Key, Localization>(new EqualityComparer());
        for (int left = reader.ReadInt32(); left > 0; left--)
            table.Add(new Key(reader.ReadString()), ReadTexts(reader));
        return table;
    }

    private static Localization ReadTexts(BinaryReader reader)
    {
        bool isDevText = reader.ReadBoolean();
        var values = new List<string>();
        for (int left = reader.ReadInt32(); left > 0; left--)
            values.Add(reader.ReadString());
        return new Localization([.. values]) { IsDevText = isDevText };
    }
}
