namespace ORV.Networking;

/// <summary>The result of a check of the internet connection.</summary>
public readonly record struct NetworkStatus(bool IsConnected);

/// <summary>Whether the game server answers.</summary>
public readonly record struct ServerReachableStatus(bool IsServerReachable);
