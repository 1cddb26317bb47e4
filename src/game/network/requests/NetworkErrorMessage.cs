namespace ORV.Networking;

/// <summary>An error in what the server sent, to be shown in builds that have debugging enabled.</summary>
public sealed record NetworkErrorMessage(string Title, string Message);
