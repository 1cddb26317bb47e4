using ORV.Networking;

namespace ORV.Messaging;

/// <summary>Asks for a login with the id that the player has in a social network.</summary>
public sealed record SocialLoginMessage(string Id, SocialNetwork Network);
