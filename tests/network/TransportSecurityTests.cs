/*
 * Posts through the real HttpTransport and checks what is refused, and that a refused request
 * never gets as far as the other side. For certificates, each test makes its own root, issues a
 * server certificate from it and answers one TLS connection on this machine, so the outcome is
 * seen from both ends: the response in Post and the result of ServeOnce. For addresses, it is
 * enough that Post gives null and one error is logged.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace ORV.Tests.Network;

/// <summary>Requests go only to servers that prove who they are, or that run on this machine.</summary>
public sealed class TransportSecurityTests : IDisposable
{
    private readonly TestGame _game = new();
    /// <summary>
    /// Signs the certificate in Issue and is the only root in the trust policy, so both must use
    /// this same instance.
    /// </summary>
    private readonly X509Certificate2 _root = CreateRoot();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The last value is a piece of the expected error, and null means that the certificate is
    /// accepted. With -1 day left it ran out yesterday; a wildcard does not cover the bare name
    /// after its dot.
    /// </summary>
    [Theory]
    [InlineData("localhost", 1, true, null)]
    [InlineData("LocalHost", 1, true, null)]
    [InlineData("localhost", 1, false, "PartialChain")]
    [InlineData("localhost", -1, true, "NotTimeValid")]
    [InlineData("localhost.example", 1, true, "NameMismatch")]
    [InlineData("*.localhost", 1, true, "NameMismatch")]
    [InlineData(null, 1, true, "does not provide the subject's DNS host name")]
    public async Task ACertificateMustBeTrustedCurrentAndForTheHost(string? name, int daysLeft, bool isRootTrusted, string? fault)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Accepting blocks, and Post needs the test's own thread to step the game, so the server
        // runs beside it.
        var serving = Task.Run(() => ServeOnce(listener, Issue(name, daysLeft)));
        // Only the root added below counts, whatever this machine trusts. Revocation is not looked
        // up, as the test root publishes no list.
        var trust =
            new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        trust.CustomTrustStore.Add(_root);

        var response = Post($"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/auth", isRootTrusted ? trust : null);

        var errors = _game.TakeErrors();
        // The more important half: on a fault the server must have received nothing, not even a
        // request whose answer was then dropped.
        Assert.Equal(fault is null, await serving);
        Assert.Equal(fault is null ? 200 : null, response?.StatusCode);
        Assert.Equal(fault is null ? 0 : 1, errors.Count);
        // With no fault the list is empty, as just checked, so the check inside does not run and
        // the null is not used.
        Assert.All(errors, error => Assert.Contains(fault!, error));
    }

    /// <summary>
    /// Some only look local: in the second the loopback address is just the start of a longer host
    /// name, and in the third localhost is the user name before the @.
    /// </summary>
    [Theory]
    [InlineData("http://example.invalid/auth")]
    [InlineData("http://127.0.0.1.example.invalid/auth")]
    [InlineData("http://localhost@example.invalid/auth")]
    [InlineData("file:///etc/passwd")]
    [InlineData("/auth")]
    public void NothingLeavesThisMachineUnencrypted(string url)
    {
        Assert.Null(Post(url, trust: null));
        Assert.Contains("Nothing is sent", Assert.Single(_game.TakeErrors()));
        // The same addresses are refused as a master server, before any request is made.
        Assert.Throws<ArgumentException>(() => new MasterServer(url));
    }

    private HttpResponse? Post(string url, X509ChainPolicy? trust)
    {
        using var transport = new HttpTransport(trust);
        List<HttpResponse?> outcomes = [];
        transport.Post(new HttpRequest(url, [1], "id", IsJson: false, TimeSpan.FromSeconds(20)), outcomes.Add);
        // The callback adds the outcome while the game is stepped, null for a failure, so the loop
        // counts entries and does not look at their value.
        while (outcomes.Count == 0)
        {
            Thread.Sleep(1);
            _game.Step();
        }

        // One step more, so that a second call of the callback would show up and make Single
        // throw.
        _game.Step();
        return outcomes.Single();
    }

    /// <summary>True if the client has sent anything over the finished handshake.</summary>
    private static bool ServeOnce(TcpListener listener, X509Certificate2 certificate)
    {
        using var stream = new SslStream(listener.AcceptTcpClient().GetStream());
        try
        {
            stream.AuthenticateAsServer(certificate);
            // A client can turn down the certificate by breaking off the handshake, which throws,
            // or by closing after it, which reads 0 bytes. Both count as nothing sent.
            if (stream.Read(new byte[4096]) == 0)
                return false;

            stream.Write(Relay.Response(200));
            // Reads until the client hangs up, so that the server does not close the connection
            // first.
            stream.CopyTo(Stream.Null);
            return true;
        }
        catch (Exception exception)
            when (exception is IOException or global::System.Security.Authentication.AuthenticationException)
        {
            return false;
        }
    }

    private static X509Certificate2 CreateRoot()
    {
        var request = new CertificateRequest("CN=Test root", NewKey(), HashAlgorithmName.SHA256);
        // Without the mark of an authority, this certificate could not issue others.
        request.CertificateExtensions.Add(X509BasicConstraintsExtension.CreateForCertificateAuthority());
        // Its nine days either way must enclose those of every issued certificate, which start
        // five days back, or Create refuses.
        return request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-9), DateTimeOffset.UtcNow.AddDays(9));
    }

    private X509Certificate2 Issue(string? name, int daysLeft)
    {
        var key = NewKey();
        var request = new CertificateRequest("O=Test server", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // The address is always listed, so with a null name there are still alternative names, but
        // no DNS name among them.
        names.AddIpAddress(IPAddress.Loopback);
        if (name is not null)
            names.AddDnsName(name);
        request.CertificateExtensions.Add(names.Build());
        var now = DateTimeOffset.UtcNow;
        // Create gives a certificate without its private key, which the server needs for the
        // handshake, so the key is joined on.
        return request.Create(_root, now.AddDays(-5), now.AddDays(daysLeft), [1]).CopyWithPrivateKey(key);
    }

    /// <summary>
    /// Root and server use the same kind of key, as an issuer can only sign here for a request of
    /// its own algorithm.
    /// </summary>
    private static ECDsa NewKey() => ECDsa.Create(ECCurve.NamedCurves.nistP256);
}
