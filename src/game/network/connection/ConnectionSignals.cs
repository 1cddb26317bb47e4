namespace ORV.Signals;

/// <summary>Asks for the connection to be watched from now on.</summary>
public readonly record struct StartConnectionCheck;

/// <summary>The server answered with an error code, before anything is done about it.</summary>
public readonly record struct RequestRefused;

/// <summary>The server refused a request that the player cannot pay for.</summary>
public readonly record struct InsufficientResources;

/// <summary>The server is not available.</summary>
public readonly record struct ServerMaintenance;

/// <summary>The server answered with an error code that nobody handles.</summary>
public readonly record struct NotHandledGameException;

/// <summary>A request took too long.</summary>
public readonly record struct ConnectionTimeout;

/// <summary>The server's answer was empty or unreadable.</summary>
public readonly record struct ResponseNullError;

/// <summary>The server does not accept the player's credentials.</summary>
public readonly record struct InvalidCredentialsError;

/// <summary>Asks for a new login with the current account.</summary>
public readonly record struct Reauthenticate;

/// <summary>Start-up begins, or ceases, to wait for the player's choice of an account.</summary>
public readonly record struct WaitForAccountSelection;

/// <summary>The server-cheat screen has opened.</summary>
public readonly record struct ServerCheatOpen;

/// <summary>The server-cheat screen has closed.</summary>
public readonly record struct ServerCheatClose;
