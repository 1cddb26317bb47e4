namespace ORV.Networking;

/// <summary>Asks the master server to let an account play; a social login brings its network's token as the password.</summary>
public sealed record PlayRequest(string name, string? password, DeviceInfo meta, SocialNetwork network)
{
    public override string ToString() => $"{nameof(PlayRequest)} of {name}";
}

/// <summary>What the master server is told of the device; on its own it asks for a new guest account.</summary>
public sealed record DeviceInfo(
    string networkType,
    string deviceHardware,
    string operatingSystemName,
    string operatingSystemVersion,
    string clientVersion,
    string locale);

/// <summary>The account, and the game server that it plays on.</summary>
public sealed record PlayResponse(int accountId, string? name, string? password, string? url)
{
    public override string ToString() => $"{nameof(PlayResponse)} for {name} at {url}";
}

/// <summary>Why the master server refuses a login.</summary>
public sealed record MasterNetworkError(string? Error);
