using System.Buffers.Binary;
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;
using MemoryPack;
using ORV.Helper;

namespace ORV.Persistence;

/// <summary>Saves and loads large object graphs of a closed list of types; objects that were shared come back shared.</summary>
/// <remarks>
/// A file is two 32-bit numbers and the MemoryPack form of the object. The first number is a fingerprint of the type's
/// members, the second a checksum of the rest, so that an outdated or damaged file is refused before it is read.
/// </remarks>
public static class BinaryStore
{
    private const int HeaderSize = 2 * sizeof(uint);

    /// <summary>What can be stored. Every class in such a graph is <c>[MemoryPackable]</c> or has a formatter below.</summary>
    private static readonly Dictionary<Type, uint> Fingerprints =
        new[] { typeof(BalancingModel) }.ToDictionary(type => type, Fingerprint);

    static BinaryStore()
    {
        MemoryPackFormatterProvider.RegisterGenericType(typeof(SerializableDictionary<,>), typeof(TableFormatter<,>));
        MemoryPackFormatterProvider.Register(new WireRecordFormatter<Proto.Currency>());
        MemoryPackFormatterProvider.Register(new WireRecordFormatter<Proto.QuestLevelDefinition>());
        MemoryPackFormatterProvider.Register(new WireRecordFormatter<Proto.QuestCondition>());
    }

    public static void Write(Stream stream, object model)
    {
        Span<byte> header = stackalloc byte[HeaderSize];
        BinaryPrimitives.WriteUInt32LittleEndian(header, GetFingerprint(model.GetType()));
        byte[] body = MemoryPackSerializer.Serialize(model.GetType(), model);
        BinaryPrimitives.WriteUInt32LittleEndian(header[sizeof(uint)..], Checksum(body));
        stream.Write(header);
        stream.Write(body);
    }

    /// <inheritdoc cref="Read(Stream, Type)"/>
    public static T Read<T>(Stream stream) => (T)Read(stream, typeof(T));

    /// <summary>Reads the rest of a stream that knows its length.</summary>
    /// <exception cref="InvalidDataException">The file is damaged, or was written for other classes.</exception>
    public static object Read(Stream stream, Type type)
    {
        uint fingerprint = GetFingerprint(type);
        byte[] file = new byte[stream.Length - stream.Position];
        stream.ReadExactly(file);

        if (file.Length < HeaderSize || BinaryPrimitives.ReadUInt32LittleEndian(file) != fingerprint)
            throw new InvalidDataException($"The file holds no {type.Name} of this version of the game.");
        var body = file.AsSpan(HeaderSize);
        if (BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(sizeof(uint))) != Checksum(body))
            throw new InvalidDataException($"The saved {type.Name} is damaged.");

        return MemoryPackSerializer.Deserialize(type, body) ?? throw new InvalidDataException($"The saved {type.Name} is empty.");
    }

    private static uint GetFingerprint(Type type) => Fingerprints.TryGetValue(type, out uint fingerprint)
        ? fingerprint
        : throw new ArgumentException($"{type.FullName} is not among the types that {nameof(BinaryStore)} keeps.");

    private static uint Fingerprint(Type root)
    {
        var layout = new StringBuilder();
        HashSet<Type> seen = [];
        Describe(root);
        return Checksum(Encoding.UTF8.GetBytes(layout.ToString()));

        void Describe(Type type)
        {
            layout.Append(type.Name).Append(' ');
            Array.ForEach(type.GetElementType() is { } element ? [element] : type.GenericTypeArguments, Describe);
            if (type.IsEnum)
                layout.AppendJoin(' ', Enum.GetNames(type));
            if (!type.IsDefined(typeof(MemoryPackableAttribute)) || !seen.Add(type))
                return;

            var stored = type.GetProperties().Where(property => property.CanWrite);
            foreach (var property in stored.OrderBy(property => property.MetadataToken))
            {
                layout.Append(property.Name).Append(':');
                Describe(property.PropertyType);
            }
        }
    }

    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        foreach (ulong word in MemoryMarshal.Cast<byte, ulong>(bytes))
            crc = BitOperations.Crc32C(crc, word);
        foreach (byte rest in bytes[^(bytes.Length % sizeof(ulong))..])
            crc = BitOperations.Crc32C(crc, rest);
        return crc;
    }
}
