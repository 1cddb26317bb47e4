using System.Buffers.Text;
using System.Security.Cryptography;

namespace ORV.Server;

/// <summary>What is kept of a password or a session token: enough to recognise it, not enough to learn it.</summary>
internal sealed record Secret(byte[] Salt, int Iterations, byte[] Hash)
{
    private const int ChosenIterations = 600_000;
    private const int TokenBytes = 24;
    private const int SaltBytes = 16;

    public static Secret Generate(out string clear)
    {
        clear = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(TokenBytes));
        return FromRandomToken(clear);
    }

    /// <summary>Nobody can guess a random token, so its hash need not be slow.</summary>
    public static Secret FromRandomToken(string token) => Create(token, iterations: 1);

    public static Secret FromChosenPassword(string password) => Create(password, ChosenIterations);

    public bool Matches(string? clear) =>
        clear is not null && CryptographicOperations.FixedTimeEquals(Derive(clear, Salt, Iterations), Hash);

    private static Secret Create(string clear, int iterations)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return new Secret(salt, iterations, Derive(clear, salt, iterations));
    }

    private static byte[] Derive(string clear, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(clear, salt, iterations, HashAlgorithmName.SHA256, SHA256.HashSizeInBytes);
}
