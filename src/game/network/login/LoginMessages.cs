namespace ORV.Networking;

/// <summary>How the login with the account that the player has chosen went.</summary>
public sealed record AuthenticateSelectedAccount(bool Success);

/// <summary>How the registration that the player has asked for went.</summary>
public sealed record RegisterNewAccount(bool Success);

/// <summary>A login has ended without a session; those who wait for one go on waiting for the next.</summary>
public readonly record struct LoginFailed;
