using System.Runtime.CompilerServices;

namespace ORV.Proto;

/// <summary>The way into a generated codec: finds a type's key and has the codec write or read that type.</summary>
/// <remarks>It keeps no state, so threads may share one. Whatever cannot be coded is a <see cref="ProtoException"/>.</remarks>
public abstract class TypeModel
{
    protected const int NoKey = -1;

    /// <summary>The field that carries an enum value which is encoded on its own.</summary>
    protected const int RootField = 1;

    /// <summary>Encodes a message bare, without a length or a wrapper.</summary>
    public byte[] Serialize(object value)
    {
        using var writer = new ProtoWriter();
        Serialize(KeyOf(value.GetType()), value, writer);
        return writer.Written.ToArray();
    }

    /// <summary>The stream gets the whole message or, if encoding fails, nothing.</summary>
    public void Serialize(Stream destination, object value) => destination.Write(Serialize(value));

    /// <summary>Decodes into a new message, or merges into the given one.</summary>
    public T Deserialize<T>(ReadOnlySpan<byte> source, T? message = null) where T : Extensible =>
        (T)Deserialize(source, message, typeof(T));

    /// <summary>Decodes all that is left in the stream.</summary>
    public object Deserialize(Stream source, object? value, Type type)
    {
        using var rest = new MemoryStream();
        source.CopyTo(rest);
        return Deserialize(rest.GetBuffer().AsSpan(0, (int)rest.Length), value, type);
    }

    public object Deserialize(ReadOnlySpan<byte> source, object? value, Type type)
    {
        int key = KeyOf(type);
        var reader = new ProtoReader(source);
        if (!type.IsEnum)
            return Deserialize(key, value, reader)!;

        while (reader.NextField())
        {
            if (reader.FieldNumber == RootField)
                value = Deserialize(key, value, reader);
            reader.SkipField();
        }
        return value ?? Enum.ToObject(type, 0);
    }

    /// <summary>The key of exactly this type, or -1.</summary>
    public abstract int GetKeyImpl(Type type);

    /// <summary>Writes the value as the type with this key; an unknown key writes nothing.</summary>
    public abstract void Serialize(int key, object value, ProtoWriter writer);

    /// <summary>Reads the type with this key, an enum from the reader's current field; an unknown key gives null.</summary>
    public abstract object? Deserialize(int key, object? value, ProtoReader reader);

    /// <summary>Refuses a subtype, whose own members would get lost without a word.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    protected static void ExpectExactly<T>(T? message) where T : Extensible
    {
        if (message is null)
            throw ProtoException.NullElement(typeof(T));
        if (message.GetType() != typeof(T))
            throw ProtoException.UnexpectedSubtype(typeof(T), message.GetType());
    }

    private int KeyOf(Type type)
    {
        int key = GetKeyImpl(type);
        return key != NoKey ? key : throw ProtoException.NoSuchType(type);
    }
}
