using System.Net;
using System.Net.Sockets;
using System.Text;

namespace UIAutomation.Engine3d;

/// <summary>Waits for a peer that says the hello word, without ever holding up a frame.</summary>
internal sealed class Discovery(AgentSettings settings, Clock clock) : IDisposable
{
    private const int LongestHello = 4096;
    private const float SecondsForHello = 5;

    private readonly TcpListener _listener = new(settings.ListenOn);
    private readonly byte[] _hello = new byte[LongestHello];
    private Socket? _peer;
    private int _length;
    private float _deadline;

    /// <summary>Opens the port and tells which it is.</summary>
    public EndPoint Start()
    {
        _listener.Start();
        return _listener.LocalEndpoint;
    }

    /// <summary>The address of the automation server, once one has said the word and closed its side.</summary>
    public IPAddress? Poll()
    {
        try
        {
            return HearPeer();
        }
        catch (SocketException problem)
        {
            Log.Warning($"A peer has broken off: {problem.Message}");
            DropPeer();
            return null;
        }
    }

    public void Dispose()
    {
        _peer?.Dispose();
        _listener.Dispose();
    }

    private IPAddress? HearPeer()
    {
        if (_peer is null && _listener.Pending())
            (_peer, _length, _deadline) = (_listener.AcceptSocket(), 0, clock.RealTime + SecondsForHello);
        if (_peer is null)
            return null;

        bool hasFinished = Listen(_peer);
        if (hasFinished && Encoding.UTF8.GetString(_hello, 0, _length).Contains(settings.HelloWord, StringComparison.Ordinal))
            return ((IPEndPoint)_peer.RemoteEndPoint!).Address;

        if (hasFinished || _length == LongestHello || clock.RealTime > _deadline)
            DropPeer();
        return null;
    }

    private void DropPeer()
    {
        _peer?.Dispose();
        _peer = null;
    }

    /// <summary>Takes what has arrived; true when the peer has closed its side.</summary>
    private bool Listen(Socket peer)
    {
        while (_length < LongestHello && peer.Poll(0, SelectMode.SelectRead))
        {
            int received = peer.Receive(_hello.AsSpan(_length));
            if (received == 0)
                return true;
            _length += received;
        }
        return false;
    }
}
