using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace ORV.Proto;

/// <summary>Walks over the fields of one message and trusts none of its bytes.</summary>
/// <remarks>A reader is a value: a sub-message gets one of its own, which cannot see beyond that sub-message's end.</remarks>
public ref struct ProtoReader
{
    /// <summary>How deep sub-messages and groups may nest: more than any message needs, less than the stack holds.</summary>
    public const int MaxDepth = 64;

    // The input from its very first byte, so that errors can name the place, up to the end of this message.
    private readonly ReadOnlySpan<byte> input;
    private readonly int depth;
    private int position;
    private int fieldStart;
    private uint header;

    public ProtoReader(ReadOnlySpan<byte> input) => this.input = input;

    private ProtoReader(ReadOnlySpan<byte> input, int position, int depth)
    {
        this.input = input;
        this.position = position;
        this.depth = depth;
        fieldStart = position;
    }

    public readonly int FieldNumber => (int)(header >> 3);

    public readonly WireType WireType => (WireType)(header & 7);

    private readonly bool IsAtEnd => position >= input.Length;

    /// <summary>Moves on to the next field; false at the end of the message.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool NextField()
    {
        if (IsAtEnd)
            return false;

        fieldStart = position;
        ulong value = ReadVarint();
        if (value is < 8 or > uint.MaxValue)
            throw Malformed("a header has no valid field number");
        header = (uint)value;
        return true;
    }

    /// <summary>Moves on to the next field only if it repeats the current one.</summary>
    public bool NextElement()
    {
        if (IsAtEnd)
            return false;

        fieldStart = position;
        if (ReadVarint() == header)
            return true;
        position = fieldStart;
        return false;
    }

    /// <summary>Keeps the low 32 bits, as every reader of the format does.</summary>
    public int ReadInt32() => (int)ReadInt64();

    public bool ReadBool() => ReadInt64() != 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public long ReadInt64()
    {
        Expect(WireType.Varint);
        return (long)ReadVarint();
    }

    public float ReadFloat()
    {
        Expect(WireType.Fixed32);
        return TakeFloat();
    }

    public string ReadString()
    {
        Expect(WireType.LengthDelimited);
        return Encoding.UTF8.GetString(Take(ReadVarint()));
    }

    /// <summary>Steps over the current field and returns a reader for what is inside it.</summary>
    public ProtoReader ReadMessage()
    {
        Expect(WireType.LengthDelimited);
        CheckDepth(depth);
        int length = Take(ReadVarint()).Length;
        return new ProtoReader(input[..position], position - length, depth + 1);
    }

    /// <summary>Appends the current field's value, or all values of its packed run.</summary>
    public void ReadInt32Into(List<int> list)
    {
        if (WireType != WireType.LengthDelimited)
        {
            list.Add(ReadInt32());
            return;
        }

        for (var run = ReadMessage(); !run.IsAtEnd;)
            list.Add((int)run.ReadVarint());
    }

    /// <inheritdoc cref="ReadInt32Into"/>
    public void ReadFloatInto(List<float> list)
    {
        if (WireType != WireType.LengthDelimited)
        {
            list.Add(ReadFloat());
            return;
        }

        for (var run = ReadMessage(); !run.IsAtEnd;)
            list.Add(run.TakeFloat());
    }

    public void StoreUnknownField(Extensible message)
    {
        int start = fieldStart;
        SkipField();
        message.GetExtensionObject(createIfMissing: true)!.Append(input[start..position]);
    }

    public void SkipField() => SkipField(depth);

    private void SkipField(int nesting)
    {
        switch (WireType)
        {
            case WireType.Varint:
                ReadVarint();
                break;
            case WireType.Fixed32:
                Take(sizeof(uint));
                break;
            case WireType.Fixed64:
                Take(sizeof(ulong));
                break;
            case WireType.LengthDelimited:
                Take(ReadVarint());
                break;
            case WireType.StartGroup:
                SkipGroup(nesting);
                break;
            case WireType.EndGroup:
                throw Malformed($"group {FieldNumber} ends but is not open");
            default:
                throw Malformed($"there is no wire type {WireType}");
        }
    }

    private void SkipGroup(int nesting)
    {
        CheckDepth(nesting);
        int group = FieldNumber;
        while (NextField())
        {
            if (WireType == WireType.EndGroup && FieldNumber == group)
                return;
            SkipField(nesting + 1);
        }
        throw Malformed($"group {group} never ends");
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ulong ReadVarint()
    {
        if ((uint)position < (uint)input.Length && input[position] < 0x80)
            return input[position++];
        return ReadLongVarint();
    }

    private ulong ReadLongVarint()
    {
        ulong value = 0;
        for (int shift = 0; shift < 64; shift += 7)
        {
            if (IsAtEnd)
                throw Malformed("a number is cut off");

            byte next = input[position++];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw Malformed("a number is longer than ten bytes");
    }

    private float TakeFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ReadOnlySpan<byte> Take(ulong count)
    {
        if (count > (ulong)(input.Length - position))
            throw CutOff(count);

        var bytes = input.Slice(position, (int)count);
        position += bytes.Length;
        return bytes;
    }

    private readonly void Expect(WireType expected)
    {
        if (WireType != expected)
            throw WrongWireType(expected);
    }

    private readonly void CheckDepth(int nesting)
    {
        if (nesting >= MaxDepth)
            throw Malformed("the nesting is too deep");
    }

    // The texts are put together apart from the checks, which keeps those small enough to be inlined.
    private readonly ProtoException CutOff(ulong count) =>
        Malformed($"a value needs {count} bytes, but {input.Length - position} are left");

    private readonly ProtoException WrongWireType(WireType expected) =>
        Malformed($"field {FieldNumber} is {WireType}, but must be {expected}");

    private readonly ProtoException Malformed(string reason) => new($"Malformed message at byte {fieldStart}: {reason}.");
}
