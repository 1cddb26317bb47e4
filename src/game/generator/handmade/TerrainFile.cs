/*
 * Packs a terrain's data into compressed bytes and restores it, checking as it reads. Write puts
 * the members one after another through Put; Read unpacks everything, takes them back in the same
 * order through One and Many, and lets IsSound judge the sizes. The two lists of members must
 * therefore stay alike in order, name and type. Content that fails these checks ends in an
 * InvalidDataException and not in a half-filled terrain.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.StageGenerator.Modules.HeightMap.HeightMap;

namespace ORV.StoryStage;

/// <summary>The bytes of a stored terrain: each member as its name, its length and its numbers, all in one zlib stream.</summary>
public static class TerrainFile
{
    private const int MostVertices = 2049;
    private const int MostLayers = 5;
    /// <summary>
    /// An upper bound for any one member: 2049 * 2049 * 5 * 4 is 83,968,020 bytes, which still fits
    /// an int.
    /// </summary>
    private const int MostBytesInAList = MostVertices * MostVertices * MostLayers * sizeof(float);

    public static byte[] Write(SerializableHeightMapData data)
    {
        using var file = new MemoryStream();
        // This inner block must close before ToArray, because the zlib stream writes its last
        // bytes only when it is disposed. The memory stream is closed along with it, but ToArray
        // still works then.
        using (var writer = new BinaryWriter(new ZLibStream(file, CompressionLevel.SmallestSize)))
        {
            // The member's own name goes into the file, so renaming one of these fields makes
            // files that are already stored unreadable.
            Put(writer, nameof(data._heightMapResolution), data._heightMapResolution);
            Put(writer, nameof(data._splatMapResolution), data._splatMapResolution);
            Put(writer, nameof(data._scaleXz), data._scaleXz);
            Put(writer, nameof(data._scaleY), data._scaleY);
            Put(writer, nameof(data._triangulation), data._triangulation);
            Put(writer, nameof(data._waterPlaneHeight), data._waterPlaneHeight);
            Put(writer, nameof(data._heightChange), data._heightChange);
            Put<float>(writer, nameof(data._heights), data._heights);
            Put<float>(writer, nameof(data._splattingWeights), data._splattingWeights);
            Put(writer, nameof(data._splattingLayers), data._splattingLayers);
            // Colours may be null, which is written as a length of 0; Read turns an empty list
            // back into null.
            Put<Color>(writer, nameof(data._vertexColors), data._vertexColors);
        }
        return file.ToArray();
    }

    /// <exception cref="InvalidDataException">The bytes are no whole terrain.</exception>
    public static SerializableHeightMapData Read(byte[] file)
    {
        // Unpacking lies outside the try, so its exceptions pass through unchanged.
        using var reader = new BinaryReader(new MemoryStream(Unpack(file)));
        try
        {
            var data = new SerializableHeightMapData();
            data._heightMapResolution = One<int>(reader, nameof(data._heightMapResolution));
            data._splatMapResolution = One<int>(reader, nameof(data._splatMapResolution));
            data._scaleXz = One<float>(reader, nameof(data._scaleXz));
            data._scaleY = One<float>(reader, nameof(data._scaleY));
            data._triangulation = One<HeightMapPatch.TriangulationStrategy>(reader, nameof(data._triangulation));
            data._waterPlaneHeight = One<float>(reader, nameof(data._waterPlaneHeight));
            data._heightChange = One<float>(reader, nameof(data._heightChange));
            data._heights = Many<float>(reader, nameof(data._heights));
            data._splattingWeights = Many<float>(reader, nameof(data._splattingWeights));
            data._splattingLayers = One<int>(reader, nameof(data._splattingLayers));
            data._vertexColors = Many<Color>(reader, nameof(data._vertexColors)) is [_, ..] tints ? tints : null;
            return IsSound(data) ? data : throw new InvalidDataException("The stored terrain has sizes that no terrain has.");
        }
        catch (Exception problem) when (problem is IOException or FormatException)
        {
            throw new InvalidDataException("The stored terrain is cut short.", problem);
        }
    }

    /// <summary>What two files must agree in: another zlib may pack the same content differently.</summary>
    public static byte[] Unpack(byte[] file)
    {
        // Returns the plain content with its names and lengths, which does not depend on how well
        // it was compressed.
        using var packed = new ZLibStream(new MemoryStream(file), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        packed.CopyTo(plain);
        return plain.ToArray();
    }

    private static bool IsSound(SerializableHeightMapData data) => data is
    {
        // Two vertices are the least that span a cell. A scale that is NaN fails as well, since it
        // is not greater than 0.
        _heightMapResolution: >= 2 and <= MostVertices,
        _splatMapResolution: >= 1 and <= MostVertices,
        _splattingLayers: >= 0 and <= MostLayers,
        _scaleXz: > 0,
        _scaleY: > 0,
    };

    private static void Put<T>(BinaryWriter writer, string name, params ReadOnlySpan<T> values) where T : struct
    {
        // Values are stored just as they lie in memory, so the layout of T is part of the format.
        // The length counts bytes and not values: three floats are written as 12.
        var bytes = MemoryMarshal.AsBytes(values);
        writer.Write(name);
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    /// <summary>
    /// Single numbers are stored as lists of one, so an empty list or one with two values is
    /// refused here.
    /// </summary>
    private static T One<T>(BinaryReader reader, string name) where T : struct =>
        Many<T>(reader, name) is [var only] ? only : throw new InvalidDataException($"The stored terrain's {name} is no number.");

    private static T[] Many<T>(BinaryReader reader, string name) where T : struct
    {
        // The name is checked before the length is read, so a member out of order is reported by
        // the name that was expected. A negative or oversized length is refused before any memory
        // is set aside for it.
        if (reader.ReadString() != name || reader.ReadInt32() is not (>= 0 and <= MostBytesInAList and var length))
            throw new InvalidDataException($"The stored terrain has no {name}.");
        byte[] bytes = new byte[length];
        // Throws if fewer bytes are left than the length promised, where a plain Read could return
        // a part of them.
        reader.BaseStream.ReadExactly(bytes);
        return MemoryMarshal.Cast<byte, T>(bytes).ToArray();
    }
}
