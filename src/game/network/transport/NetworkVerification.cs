/*
 * Decides whether a server's certificate is accepted: Validate passes it only if FindFault returns
 * null, and otherwise logs the first fault found.
 */
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace ORV.Networking;

/// <summary>The platform's verdict on a server's certificate, with the reason for a rejection in the log.</summary>
public static class NetworkVerification
{
    public static bool Validate(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        // A certificate that is not an X509Certificate2 becomes null here and so fails the name
        // check.
        if (FindFault(certificate as X509Certificate2, chain, errors) is not { } fault)
            return true;

        LoggingService.LogError($"X509 Certificate verification failed: {fault}");
        return false;
    }

    private static string? FindFault(X509Certificate2? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (chain?.ChainStatus is [var first, ..])
            return $"{first.Status}({first.StatusInformation})";
        if (string.IsNullOrEmpty(certificate?.GetNameInfo(X509NameType.DnsName, forIssuer: false)))
            return "Certificate does not provide the subject's DNS host name.";
        // Catches what the chain's status does not list, such as RemoteCertificateNameMismatch.
        return errors == SslPolicyErrors.None ? null : errors.ToString();
    }
}
