using System.Net;
using System.Net.Sockets;
using System.Text;

namespace UIAutomation.Engine3d;

/// <summary>The channel on which commands come and replies go; there is one for the agent's whole life.</summary>
public sealed class TcpConnection(int commandPort)
{
    private const int MillisecondsForAReply = 30_000;

    private readonly Socket _socket = new(SocketType.Stream, ProtocolType.Tcp)
    {
        NoDelay = true,
        SendTimeout = MillisecondsForAReply,
    };

    private bool _isSocketReady;

    public bool IsSocketReady() => _isSocketReady;

    /// <summary>Without an address, as when no server was found, it only reports the failure.</summary>
    public IEnumerator<Wait> SetupSocket(IPAddress? targetServerIp)
    {
        if (targetServerIp is null)
            Log.Warning($"Could not connect to n/a:{commandPort}\nNo server was found.");
        else
            yield return Wait.For(TryConnect(targetServerIp, commandPort));
        if (!_isSocketReady)
            Log.Error("Failed to connect to Quillium");
    }

    public IEnumerator<Wait> TryConnect(IPAddress connectionHost, int connectionPort)
    {
        var server = new IPEndPoint(connectionHost, connectionPort);
        var connecting = _socket.ConnectAsync(server);
        yield return Wait.Until(() => connecting.IsCompleted);
        _isSocketReady = connecting.IsCompletedSuccessfully;
        if (!_isSocketReady)
            Log.Warning($"Could not connect to {server}\n{connecting.Exception?.GetBaseException().Message}");
    }

    /// <summary>What one read brings, which is one command; empty if nothing has come. Never waits.</summary>
    public string ReadSocket()
    {
        if (_socket.Available == 0)
            return "";

        byte[] message = new byte[_socket.Available];
        return Encoding.UTF8.GetString(message, 0, _socket.Receive(message));
    }

    public void WriteSocket(byte[] message)
    {
        if (_isSocketReady)
            _socket.Send(message);
    }

    public void CloseSocket()
    {
        _isSocketReady = false;
        _socket.Dispose();
    }
}
