namespace ORV.Server;

/// <summary>Friendships with the island's castaways, who say yes at once.</summary>
internal static class FriendEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/friend/list", List);
        routes.Book<Identifier>("/friend/request", Ask);
        routes.Book<Identifier>("/friend/requestAccept", Accept);
        routes.Book<Identifier>("/friend/requestDecline", DropRequest);
        routes.Book<Identifier>("/friend/requestRevoke", DropRequest);
        routes.Book<Identifier>("/friend/remove", Remove);
        routes.Refuse("/friend/requestSocial", ErrorCodes.FriendNotAvailable);
    }

    private static GodMessage List(Player player)
    {
        player.AnnounceIndicators();
        return new GodMessage { message_friend_list = player.Companions.ToWire() };
    }

    private static GodMessage Ask(Player player, Identifier castaway)
    {
        player.Companions.Befriend(castaway.id);
        return List(player);
    }

    private static GodMessage Accept(Player player, Identifier request)
    {
        Refusal.Unless(player.State.FriendRequests.Remove(request.id, out int castaway), ErrorCodes.FriendNotAvailable);
        player.Companions.Befriend(castaway);
        return List(player);
    }

    private static GodMessage DropRequest(Player player, Identifier request)
    {
        player.State.FriendRequests.Remove(request.id);
        return List(player);
    }

    private static void Remove(Player player, Identifier friend) => player.State.Friends.Remove(friend.id);
}
