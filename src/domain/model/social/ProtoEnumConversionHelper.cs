/*
 * Maps the networks member by member, since a cast between the two enums would pick the wrong one.
 * Towards the wire an unmapped network, NONE included, throws; from the wire it becomes NONE.
 */
namespace ORV.Helpers;

/// <summary>Translates between the client's social networks and those of the wire, which are numbered differently.</summary>
public static class ProtoEnumConversionHelper
{
    public static Proto.SocialNetwork ToProto(SocialNetwork network) => network switch
    {
        SocialNetwork.FACEBOOK => Proto.SocialNetwork.FACEBOOK,
        SocialNetwork.GOOGLE_PLUS => Proto.SocialNetwork.GOOGLE_PLUS,
        SocialNetwork.GAME_CENTER => Proto.SocialNetwork.GAME_CENTER,
        _ => throw new ArgumentException(
            $"Can not convert networking social network to proto social network, there is no mapping for: {network}"),
    };

    /// <summary>
    /// Goes by the member's name, so a number without a name becomes digits and ends as NONE.
    /// </summary>
    public static SocialNetwork FromProto(Proto.SocialNetwork network) => FromProto(network.ToString());

    /// <summary>
    /// The match is exact, case included; null also gives NONE.
    /// </summary>
    public static SocialNetwork FromProto(string? name) => name switch
    {
        nameof(Proto.SocialNetwork.FACEBOOK) => SocialNetwork.FACEBOOK,
        nameof(Proto.SocialNetwork.GOOGLE_PLUS) => SocialNetwork.GOOGLE_PLUS,
        nameof(Proto.SocialNetwork.GAME_CENTER) => SocialNetwork.GAME_CENTER,
        _ => SocialNetwork.NONE,
    };
}
