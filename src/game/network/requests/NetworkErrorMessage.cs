namespace ORV.Networking;

/// <summary>An error in what the server sent, to be shown in builds that have debugging enabled.</summary>
public sealed record NetworkErrorMessage(string Title, string Message);

/// <summary>A builder could make nothing of a payload, and has left its model as it was.</summary>
public sealed record PayloadRefused(Type Payload);
