using System.Security.Cryptography;
using ORV.Networking;
using ORV.Server;

namespace ORV.Client;

/// <summary>The server that a run plays on: the one that the options name, else one of our own inside this process.</summary>
internal sealed class ServerChoice(StartOptions options, SaveFolder folder) : IDisposable
{
    private static readonly string Word = RandomNumberGenerator.GetHexString(32);

    private readonly Task<GameServer>? _own = options.Server is null
        ? Task.Run(() => GameServer.StartAsync(new ServerSettings
        {
            DataFolder = folder.Server,
            NewAccount = options.Account,
            CheatsAllowed = DebugSettings.AreOn(folder.Client),
            ClientWord = Word,
        }))
        : null;

    /// <summary>Waits until the port is open.</summary>
    public MasterServer Master => _own?.GetAwaiter().GetResult() is { } own
        ? new MasterServer(own.Url) { Word = Word, Home = own }
        : new MasterServer(options.Server);

    /// <summary>Another program's server keeps its players as they are.</summary>
    public void BeginAnew() => _own?.GetAwaiter().GetResult().BeginAnew();

    /// <inheritdoc cref="GameServer.ReadData"/>
    public void ReadData(string folder) => _own?.GetAwaiter().GetResult().ReadData(folder);

    public void WaitUntilOpen() => _own?.GetAwaiter().GetResult();

    public void Dispose() => _own?.GetAwaiter().GetResult().DisposeAsync().AsTask().GetAwaiter().GetResult();
}
