namespace ORV.Proto;

/// <summary>What all messages share: they keep the fields of a newer peer that they do not know themselves.</summary>
public abstract class Extensible
{
    private UnknownFields? unknownFields;

    /// <summary>The store of unknown fields; a message has none until one is needed.</summary>
    public UnknownFields? GetExtensionObject(bool createIfMissing) =>
        createIfMissing ? unknownFields ??= new UnknownFields() : unknownFields;
}
