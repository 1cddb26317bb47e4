namespace ORV.Networking;

/// <summary>The networks that an account can be linked to.</summary>
public enum SocialNetwork { NONE, FACEBOOK, GOOGLE_PLUS, GAME_CENTER }
