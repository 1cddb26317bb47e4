using System.IO.Compression;

namespace ORV.Server;

/// <summary>The stages that the client has been shown and may enter as they are.</summary>
/// <remarks>They lie packed: a player may look at every stage, and each request reads the whole account.</remarks>
internal sealed class ShownStages
{
    private static readonly ProtoSerializer Codec = new();

    /// <summary>The id of the design data that they were made from.</summary>
    public int Design { get; set; }

    public Dictionary<int, byte[]> Packed { get; } = [];

    /// <summary>Stages made from other data may name what is gone, and are made anew.</summary>
    public void DropUnlessMadeFrom(int design)
    {
        if (Design != design)
            Packed.Clear();
        Design = design;
    }

    public Stage? Find(int id)
    {
        if (!Packed.TryGetValue(id, out byte[]? packed))
            return null;

        using var source = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        var bytes = new MemoryStream();
        source.CopyTo(bytes);
        return Codec.Deserialize<Stage>(bytes.ToArray());
    }

    public Stage Keep(Stage stage)
    {
        var packed = new MemoryStream();
        using (var target = new DeflateStream(packed, CompressionLevel.Optimal))
            target.Write(Codec.Serialize(stage));
        Packed[stage.id] = packed.ToArray();
        return stage;
    }

    public Stage? Take(int id)
    {
        var stage = Find(id);
        Packed.Remove(id);
        return stage;
    }
}
