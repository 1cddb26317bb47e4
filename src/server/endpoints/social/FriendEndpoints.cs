/*
 * Routes the requests about friends to the player's Companions and State, and answers with the
 * friend list. Changes go through the local Book, which performs the action and then calls List,
 * so the answer already shows the result. List itself first lets the neighbours catch up.
 */
namespace ORV.Server;

/// <summary>Friendships with the island's castaways. Every answer brings the list, for which the client's screen waits.</summary>
internal static class FriendEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/friend/list", List);
        Book<Identifier>("/friend/request", (player, castaway) => player.Companions.Ask(castaway.id));
        Book<SocialConnect>("/friend/requestSocial", AskAcquaintance);
        Book<Identifier>("/friend/requestAccept", Accept);
        Book<Identifier>("/friend/requestDecline", (player, request) => player.Companions.DropRequest(request.id));
        Book<Identifier>("/friend/requestRevoke", Revoke);
        Book<Identifier>("/friend/remove", (player, friend) => player.State.Friends.Remove(friend.id));

        void Book<TBody>(string path, Action<Player, TBody> act) where TBody : Extensible =>
            routes.Book<TBody>(path, (player, body) =>
            {
                act(player, body);
                return List(player);
            });
    }

    private static GodMessage List(Player player)
    {
        // This must come before ToWire, or the list would lack what the neighbours have done
        // meanwhile. Its result is not needed, as the list is sent either way.
        player.Neighbours.CatchUp();
        player.AnnounceIndicators();
        return new GodMessage { message_friend_list = player.Companions.ToWire() };
    }

    /// <summary>
    /// Finds the castaway by the id in a social network. If nobody has it, Ask is called with 0.
    /// </summary>
    private static void AskAcquaintance(Player player, SocialConnect request) => player.Companions.Ask(
        player.Design.Castaways.Values
            .FirstOrDefault(castaway => castaway.social_info?.social_network_id == request.identifier)?.id ?? 0);

    /// <summary>
    /// The id is that of the friend request, not of the castaway, whom the dictionary gives. An
    /// unknown request is refused.
    /// </summary>
    private static void Accept(Player player, Identifier request)
    {
        Refusal.Unless(player.State.FriendRequests.TryGetValue(request.id, out int castaway), ErrorCodes.FriendNotAvailable);
        player.Companions.Befriend(castaway);
    }

    /// <summary>
    /// An id that matches nothing removes nothing, so revoking twice is not an error.
    /// </summary>
    private static void Revoke(Player player, Identifier request) =>
        player.State.SentRequests.RemoveAll(sent => sent.Id == request.id);
}
