using System.Net;
using System.Net.Sockets;
using System.Text;

namespace UIAutomation.Engine3d;

/// <summary>The channel on which commands come and replies go; there is one for the agent's whole life.</summary>
internal sealed class TcpConnection
{
    private const int MillisecondsForAReply = 30_000;

    private readonly Socket _socket = new(SocketType.Stream, ProtocolType.Tcp)
    {
        NoDelay = true,
        SendTimeout = MillisecondsForAReply,
    };

    public bool IsSocketReady { get; private set; }

    public IEnumerator<Wait> TryConnect(IPEndPoint server)
    {
        var connecting = _socket.ConnectAsync(server);
        yield return Wait.Until(() => connecting.IsCompleted);

        IsSocketReady = connecting.IsCompletedSuccessfully;
        if (!IsSocketReady)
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

    public void WriteSocket(byte[] message) => _socket.Send(message);

    public void CloseSocket()
    {
        IsSocketReady = false;
        _socket.Dispose();
    }
}
