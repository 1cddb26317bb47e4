using System.Buffers.Binary;

namespace SceneEngine;

/// <summary>A sound as its file holds it, Ogg Vorbis or WAV; only the window decodes it.</summary>
public sealed class AudioClip : Asset
{
    /// <exception cref="InvalidDataException">The bytes are neither kind of file.</exception>
    public AudioClip(byte[] file)
    {
        File = file;
        bool isOgg = file.AsSpan().StartsWith("OggS"u8);
        Extension = isOgg ? ".ogg" : ".wav";
        Length = isOgg ? MeasureOgg(file) : MeasureWav(file);
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    internal byte[] File { get; }

    internal string Extension { get; }

    /// <summary>The short beep that stands in for a sound that is missing.</summary>
    public static AudioClip CreatePlaceholder()
    {
        const int rate = 8000;
        const int samples = rate / 10;
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write("RIFF"u8);
        writer.Write(36 + samples);
        writer.Write("WAVEfmt "u8);

        // Length of the block; plain samples in one channel; samples and bytes a second; one byte of eight bits each.
        foreach (int word in (int[])[16, 1 | 1 << 16, rate, rate, 1 | 8 << 16])
            writer.Write(word);
        writer.Write("data"u8);
        writer.Write(samples);
        for (int i = 0; i < samples; i++)
            writer.Write((byte)(128 + 24 * MathF.Sin(i * MathF.Tau * 880 / rate) * MathF.Sin(i * MathF.PI / samples)));
        return new AudioClip(bytes.ToArray()) { Name = "Missing sound" };
    }

    /// <summary>The first page names the sample rate, the last one how many samples there were.</summary>
    private static float MeasureOgg(ReadOnlySpan<byte> file)
    {
        int rate = ReadAfter(file, file.IndexOf("\u0001vorbis"u8), 12);
        return (float)ReadAfter(file, file.LastIndexOf("OggS\0"u8), 6) / rate;
    }

    private static float MeasureWav(ReadOnlySpan<byte> file)
    {
        int bytesPerSecond = ReadAfter(file, file.StartsWith("RIFF"u8) ? file.IndexOf("fmt "u8) : -1, 16);
        return (float)ReadAfter(file, file.IndexOf("data"u8), 4) / bytesPerSecond;
    }

    private static int ReadAfter(ReadOnlySpan<byte> file, int mark, int offset)
    {
        bool isThere = mark >= 0 && mark + offset + sizeof(int) <= file.Length;
        int number = isThere ? BinaryPrimitives.ReadInt32LittleEndian(file[(mark + offset)..]) : 0;
        return number > 0 ? number : throw new InvalidDataException("This is no Ogg Vorbis or WAV file with sound in it.");
    }
}
