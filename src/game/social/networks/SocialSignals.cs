namespace ORV.Signals;

/// <summary>The social account belongs to a player already.</summary>
public readonly record struct SocialAlreadyConnected;

/// <summary>The server has accepted a social login.</summary>
public readonly record struct SocialLoginSuccesful;

/// <summary>A social login is over, the choice of an account included.</summary>
public readonly record struct SocialLoginComplete;

/// <summary>The friends network has been connected to the player's account.</summary>
public readonly record struct FbConnectSuccess;

/// <summary>The platform's account has been connected to the player's account.</summary>
public readonly record struct SocialConnectSuccess;
