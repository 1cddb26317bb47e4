/*
 * Looks up friends in the cached friend list and sends friend requests for players who are not in
 * it. The co-op partner of the current stage is asked only after passing ShouldRequestFriend.
 */
namespace ORV.Services;

/// <summary>Finds the player's friends among those that the server has sent, and asks strangers to become friends.</summary>
public class FriendListService(ModelCache modelCache, ORVMessageBroker messageBroker)
{
    public FriendListModel.Friend? FindById(int id) =>
        modelCache.Get<FriendListModel>().Friends.Find(friend => friend.TavrinId == id);

    public void SetAvatar(Image image, FriendListModel.Friend friend) => Unbuilt.Reached("The portraits of friends");

    public void SendRequest(int playerId) => messageBroker.Pub(RequestMapping.friendRequest(new Proto.Identifier { id = playerId }));

    /// <summary>
    /// The pattern also fails for null, so no partner means no request; the player's own id and
    /// existing friends are ruled out next.
    /// </summary>
    public bool ShouldRequestFriend(CoopPartnerModel? partner) =>
        partner is { Id: not CoopPartnerService.DarerirCharacterId }
        && partner.Id != modelCache.Get<PlayerCredentialsModel>().PlayerId
        && FindById(partner.Id) is null;

    public void AddStageCoopAsFriend()
    {
        if (modelCache.Get<StageModel>().CoopPartnerModel is { } partner && ShouldRequestFriend(partner))
            SendRequest(partner.Id);
    }
}
