using System.Security.Cryptography;
using System.Text;

namespace ORV.Services;

/// <summary>Encrypts passwords for saved files, with a key made on this device that only its owner can read.</summary>
/// <remarks>So a saved file that is copied or sent to support gives no account away.</remarks>
internal sealed class PasswordSeal(string folder)
{
    /// <summary>Every member of this name, in whichever saved model, is sealed.</summary>
    public const string MemberName = "Password";

    private const string Prefix = "sealed:";
    private const int KeySize = 32;
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private readonly GuardedFile _keyFile = new(Path.Combine(folder, "device.key"));
    private byte[]? _key;

    public static bool IsClear(string stored) => stored.Length > 0 && !stored.StartsWith(Prefix, StringComparison.Ordinal);

    public string Seal(string password)
    {
        if (password.Length == 0)
            return password;

        byte[] clear = Encoding.UTF8.GetBytes(password);
        byte[] nonce = RandomNumberGenerator.GetBytes(NonceSize);
        byte[] tag = new byte[TagSize];
        byte[] cipher = new byte[clear.Length];
        using var aes = new AesGcm(_key ??= ReadOrCreateKey(), TagSize);
        aes.Encrypt(nonce, clear, cipher, tag);
        return Prefix + Convert.ToBase64String([.. nonce, .. tag, .. cipher]);
    }

    /// <summary>A password that was stored in the clear comes back as it is.</summary>
    public string Open(string stored)
    {
        if (stored.Length == 0 || IsClear(stored))
            return stored;

        ReadOnlySpan<byte> bytes = Convert.FromBase64String(stored[Prefix.Length..]);
        var cipher = bytes[(NonceSize + TagSize)..];
        byte[] clear = new byte[cipher.Length];
        using var aes = new AesGcm(_key ??= ReadOrCreateKey(), TagSize);
        aes.Decrypt(bytes[..NonceSize], cipher, bytes.Slice(NonceSize, TagSize), clear);
        return Encoding.UTF8.GetString(clear);
    }

    private byte[] ReadOrCreateKey()
    {
        try
        {
            if (_keyFile.Read(key => key.Length == KeySize ? key : throw new InvalidDataException("It is no key.")) is { } known)
                return known;
        }
        catch (InvalidDataException)
        {
            _keyFile.KeepAside();
        }

        byte[] fresh = RandomNumberGenerator.GetBytes(KeySize);
        _keyFile.Write(fresh);
        return fresh;
    }
}
