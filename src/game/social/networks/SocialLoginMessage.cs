namespace ORV.Messaging;

/// <summary>Asks for a login with the id that the player has in a social network, and the token that proves it.</summary>
public sealed record SocialLoginMessage(string Id, SocialNetwork Network, string? Token = null)
{
    public override string ToString() => $"{nameof(SocialLoginMessage)} of {Id} in {Network}";
}
