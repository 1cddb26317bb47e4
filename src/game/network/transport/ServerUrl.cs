using System.Diagnostics.CodeAnalysis;

namespace ORV.Networking;

/// <summary>The rule for where passwords and sessions may be sent: HTTPS, or plain HTTP that stays on this machine.</summary>
public static class ServerUrl
{
    public const string Rule = "A server's address must begin with https://, or with http:// if it is on this machine.";

    public static bool TryParse([NotNullWhen(true)] string? url, [NotNullWhen(true)] out Uri? uri) =>
        Uri.TryCreate(url, UriKind.Absolute, out uri)
        && (uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback));
}
