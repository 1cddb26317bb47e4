using System.Security.Cryptography;

namespace ORV.Services;

/// <summary>A file that nobody can bring back, so it has a spare beside it: either of the two may be lost.</summary>
/// <remarks>The spare begins with a checksum and is written first. While it is whole, it is what counts.</remarks>
public sealed class GuardedFile(string path)
{
    public const string SpareExtension = ".spare";
    private const int ChecksumSize = SHA256.HashSizeInBytes;

    private readonly string _sparePath = path + SpareExtension;

    /// <summary>Whether <see cref="Write"/> waits until the content is on the disk.</summary>
    public bool Flushes { get; init; } = true;

    /// <summary>Reads the better of the two files and, once <paramref name="parse"/> has taken it, mends the other.</summary>
    /// <returns>None when neither file exists.</returns>
    /// <exception cref="IOException">The content is out of reach for now; also UnauthorizedAccessException.</exception>
    /// <exception cref="InvalidDataException">All that is left is a damaged spare.</exception>
    public T? Read<T>(Func<byte[], T> parse)
        where T : class
    {
        byte[]? plain = TryRead(path, out var plainFault);
        byte[]? spare = TryRead(_sparePath, out var spareFault);
        byte[]? verified = Verify(spare);
        if ((verified ?? plain) is not { } content)
        {
            return (plainFault ?? spareFault) is { } fault ? throw fault
                : spare is not null ? throw new InvalidDataException($"{_sparePath} is damaged.")
                : null;
        }

        T value;
        try
        {
            value = parse(content);
        }
        catch (Exception) when (spareFault is not null)
        {
            throw spareFault;
        }

        if (verified is null && spareFault is null)
            Mend(_sparePath, () => WriteSpare(content));
        else if (plainFault is null && (plain is null || !plain.AsSpan().SequenceEqual(content)))
            PutBack(content);
        return value;
    }

    public void Write(byte[] content)
    {
        WriteSpare(content);
        WritePlain(content);
    }

    public void KeepAside()
    {
        SavedFiles.KeepAside(path);
        SavedFiles.KeepAside(_sparePath);
    }

    public void Delete()
    {
        File.Delete(path);
        File.Delete(_sparePath);
    }

    private static byte[]? TryRead(string file, out Exception? fault)
    {
        fault = null;
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (Exception exception) when (SavedFiles.IsOutOfReach(exception))
        {
            fault = exception;
            return null;
        }
    }

    private static byte[]? Verify(byte[]? spare) =>
        spare?.Length >= ChecksumSize && spare.AsSpan().StartsWith(SHA256.HashData(spare.AsSpan(ChecksumSize)))
            ? spare[ChecksumSize..]
            : null;

    private void PutBack(byte[] content)
    {
        Trace.TraceWarning(
            $"{path} is not as it was saved, and is put back from its spare. To edit it by hand, delete the spare.");
        SavedFiles.KeepAside(path);
        WritePlain(content);
    }

    private void WriteSpare(byte[] content) =>
        SavedFiles.Write(_sparePath, file => file.Write([.. SHA256.HashData(content), .. content]), Flushes);

    private void WritePlain(byte[] content) =>
        Mend(path, () => SavedFiles.Write(path, file => file.Write(content), flush: false));

    /// <summary>The content is safe in the other file, so a failure here loses nothing.</summary>
    private static void Mend(string file, Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception) when (SavedFiles.IsOutOfReach(exception))
        {
            Trace.TraceWarning($"{file} cannot be written: {exception.Message}");
        }
    }
}
