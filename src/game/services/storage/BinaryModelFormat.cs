using ORV.Persistence;

namespace ORV.Services;

/// <summary>A whole object graph in the compact form of the <see cref="BinaryStore"/>.</summary>
internal sealed class BinaryModelFormat : IModelFormat
{
    public string Name => "cache";

    public string Extension => ".xml.bin";

    public void Write(Stream stream, object model) => BinaryStore.Write(stream, model);

    public object Read(Stream stream, Type type, out bool heldClearPassword)
    {
        heldClearPassword = false;
        return BinaryStore.Read(stream, type);
    }
}
