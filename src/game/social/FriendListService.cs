using ORV.Models;

namespace ORV.Services;

/// <summary>Finds the player's friends among those that the server has sent.</summary>
public class FriendListService(ModelCache modelCache)
{
    public FriendListModel.Friend? FindById(int id) =>
        modelCache.Get<FriendListModel>().Friends.Find(friend => friend.TavrinId == id);
}
