using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace ORV.Rules;

/// <summary>An id in the friends network is the fingerprint of a secret token, so a token proves by itself whose it is.</summary>
public static class SocialTokens
{
    private const int IdBytes = 16;

    public static string IdOf(string token) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)), 0, IdBytes);

    /// <summary>Ids name files and paths, so nothing else passes for one.</summary>
    public static bool IsId([NotNullWhen(true)] string? text) =>
        !string.IsNullOrEmpty(text) && text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-');
}
