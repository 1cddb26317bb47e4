using System.Text.Json.Nodes;

namespace ORV.Services;

/// <summary>Who has logged in to the friends network, and the proof of it.</summary>
public sealed record AccessToken(string UserId, string TokenString)
{
    public override string ToString() => $"{nameof(AccessToken)} of {UserId}";
}

/// <summary>How a login to the friends network has ended.</summary>
public sealed record LoginResult(AccessToken? AccessToken, bool Cancelled = false, string? Error = null);

/// <summary>The friends network's answer to a question: fields, a picture, or why there is neither.</summary>
public sealed record GraphResult(JsonObject? Fields = null, Texture? Picture = null, string? Error = null);
