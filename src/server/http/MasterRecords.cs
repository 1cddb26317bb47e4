using System.Text.Json.Serialization;

namespace ORV.Server;

/// <summary>A login at the master server; <paramref name="Network"/> is 0 for the game's own accounts.</summary>
internal sealed record PlayRequest(string? Name, string? Password, int Network);

/// <summary>What a new guest's device tells of itself, as far as it matters here.</summary>
internal sealed record GuestDevice(string? Locale);

/// <summary>The master server's yes: who the player is, and which game server to turn to.</summary>
internal sealed record PlayResponse(int AccountId, string Name, string Password, string Url);

/// <summary>The master server's no.</summary>
internal sealed record MasterError([property: JsonPropertyName("Error")] string Error);
