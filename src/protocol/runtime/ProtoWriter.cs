using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace ORV.Proto;

/// <summary>Writes fields in one pass into a pooled buffer of its own, which goes back on disposal.</summary>
public sealed class ProtoWriter : IDisposable
{
    private const int InitialCapacity = 4096;
    private const int MaxHeaderSize = 5;
    private const int MaxVarintSize = 10;

    private byte[] buffer = [];
    private int position;

    /// <summary>The bytes so far; valid until the next write or the writer's disposal.</summary>
    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, position);

    /// <summary>A negative value is extended to 64 bits and so takes ten bytes.</summary>
    public void WriteInt32(int field, int value) => WriteInt64(field, value);

    public void WriteBool(int field, bool value) => WriteInt64(field, value ? 1 : 0);

    public void WriteInt64(int field, long value)
    {
        StartField(field, WireType.Varint, MaxVarintSize);
        WriteVarint((ulong)value);
    }

    public void WriteFloat(int field, float value)
    {
        StartField(field, WireType.Fixed32, sizeof(float));
        BinaryPrimitives.WriteSingleLittleEndian(buffer.AsSpan(position), value);
        position += sizeof(float);
    }

    public void WriteString(int field, string value)
    {
        if (value is null)
            throw ProtoException.NullElement(typeof(string));

        int start = StartMessage(field);
        Reserve(Encoding.UTF8.GetMaxByteCount(value.Length));
        position += Encoding.UTF8.GetBytes(value, buffer.AsSpan(position));
        EndMessage(start);
    }

    /// <summary>Opens a field whose length is not known yet; the result goes to <see cref="EndMessage"/>.</summary>
    public int StartMessage(int field)
    {
        // Most lengths fit into one byte. Moving the few longer bodies is cheaper than measuring all of them first.
        StartField(field, WireType.LengthDelimited, 1);
        return ++position;
    }

    public void EndMessage(int start)
    {
        int length = position - start;
        if (length < 0x80)
        {
            buffer[start - 1] = (byte)length;
        }
        else
        {
            InsertLongLength(start, length);
        }
    }

    public void WriteUnknownFields(Extensible message)
    {
        if (message.GetExtensionObject(createIfMissing: false) is { } unknown)
        {
            Reserve(unknown.Bytes.Length);
            unknown.Bytes.CopyTo(buffer.AsSpan(position));
            position += unknown.Bytes.Length;
        }
    }

    public void Dispose()
    {
        ReplaceBuffer([]);
        position = 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void StartField(int field, WireType wireType, int valueSize)
    {
        Reserve(MaxHeaderSize + valueSize);
        WriteVarint((uint)field << 3 | (uint)wireType);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void WriteVarint(ulong value)
    {
        byte[] bytes = buffer;
        int next = position;
        for (; value >= 0x80; value >>= 7)
            bytes[next++] = (byte)(value | 0x80);
        bytes[next] = (byte)value;
        position = next + 1;
    }

    private void InsertLongLength(int start, int length)
    {
        int extraBytes = BitOperations.Log2((uint)length) / 7;
        Reserve(extraBytes);
        buffer.AsSpan(start, length).CopyTo(buffer.AsSpan(start + extraBytes));
        position = start - 1;
        WriteVarint((uint)length);
        position += length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Reserve(int count)
    {
        if (buffer.Length - position < count)
            Grow(count);
    }

    private void Grow(int count)
    {
        // The pool rounds up to a power of two, so the buffer at least doubles.
        byte[] larger = ArrayPool<byte>.Shared.Rent(Math.Max(checked(position + count), InitialCapacity));
        Written.CopyTo(larger);
        ReplaceBuffer(larger);
    }

    private void ReplaceBuffer(byte[] replacement)
    {
        if (buffer.Length > 0)
            ArrayPool<byte>.Shared.Return(buffer);
        buffer = replacement;
    }
}
