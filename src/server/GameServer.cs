using System.Net;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using ORV.Models;
using ORV.Networking;

namespace ORV.Server;

/// <summary>Master server and game server in one, listening on this machine only.</summary>
public sealed class GameServer : IHomeServer, IAsyncDisposable
{
    private const int MaxRequestBytes = 64 * 1024;
    private static readonly TimeSpan StopGrace = TimeSpan.FromSeconds(2);

    private readonly FolderLock _folder;
    private readonly KestrelServer _kestrel;
    private readonly ServerSettings _settings;
    private readonly WebFront _front;
    private readonly ListenOptions _endpoint;

    private GameServer(
        ServerSettings settings, FolderLock folder, KestrelServer kestrel, WebFront front, ListenOptions endpoint)
    {
        _settings = settings;
        _folder = folder;
        _kestrel = kestrel;
        _front = front;
        _endpoint = endpoint;
    }

    /// <summary>The numbers of all stages.</summary>
    public static IEnumerable<int> Stages => GameDesign.Sample.Stages.Keys;

    /// <summary>The base address, without a trailing slash.</summary>
    public string Url => $"http://{_endpoint.IPEndPoint}";

    /// <summary>Completes when data and accounts are loaded, and fails when they cannot be. Requests wait for it.</summary>
    public Task Ready => _front.Backend;

    internal IEnumerable<string> Paths => _front.Backend.Result.Routes.Paths;

    /// <summary>Returns as soon as the port is open, so that the caller starts up while the data loads.</summary>
    /// <exception cref="IOException">The port or the data folder is taken.</exception>
    public static async Task<GameServer> StartAsync(ServerSettings settings)
    {
        var folder = new FolderLock(settings.DataFolder);
        var backend = Task.Run(() => new Backend(settings));

        // Kestrel without a host around it: a host starts slower and takes the process's signals away from the game.
        ListenOptions? endpoint = null;
        var options = new KestrelServerOptions { AddServerHeader = false, Limits = { MaxRequestBodySize = MaxRequestBytes } };
        options.Listen(IPAddress.Loopback, settings.Port, listen => endpoint = listen);
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        var kestrel = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);

        var front = new WebFront(backend);
        var server = new GameServer(settings, folder, kestrel, front, endpoint!);
        try
        {
            await kestrel.StartAsync(front, CancellationToken.None).ConfigureAwait(false);
            return server;
        }
        catch
        {
            await server.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    /// <summary>Fails as a start on that folder would, for a program that wants to know before it shows anything.</summary>
    public static void RequireFreeFolder(string dataFolder) => new FolderLock(dataFolder).Dispose();

    /// <summary>A server that has not come up knows nobody, which the login will tell the player.</summary>
    public Resident? FindPlayer(string userName)
    {
        Ready.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        return _front.Backend.IsCompletedSuccessfully ? _front.Backend.Result.FindPlayer(userName) : null;
    }

    public PlayerData Readmit(Resident player) => _front.Backend.GetAwaiter().GetResult().Readmit(player);

    /// <inheritdoc cref="Backend.BeginAnew"/>
    public void BeginAnew() => _front.Backend.GetAwaiter().GetResult().BeginAnew();

    /// <summary>For those who work on the data: goes on with the files in a folder, not with those built in.</summary>
    /// <exception cref="InvalidDataException">A file is broken. The server goes on as before.</exception>
    public void ReadData(string folder)
    {
        GameDesign.ReadFrom(folder);
        _front.Backend = Task.FromResult(new Backend(_settings));
    }

    public async ValueTask DisposeAsync()
    {
        using var grace = new CancellationTokenSource(StopGrace);
        await _kestrel.StopAsync(grace.Token).ConfigureAwait(false);
        _kestrel.Dispose();
        await Ready.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        _folder.Dispose();
    }
}
