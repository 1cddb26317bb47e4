/*
 * Keeps the known accounts in a list and searches it by player id or social id, returning the
 * stored object itself, or null when none matches. GetOrAddAccount looks for the id before it
 * adds, which keeps ids unique as long as accounts are added through it.
 */
namespace ORV.Models;

/// <summary>Every account that this device knows.</summary>
public sealed class PlayerAccountListModel
{
    /// <summary>
    /// 0 means that no account is preferred.
    /// </summary>
    public int PreferredPlayerId { get; set; }
    public List<PlayerAccountDetailsModel> Accounts { get; set; } = [];
    public List<string> SentFacebookFriendRequests { get; set; } = [];
    public List<FriendListModel.Friend> FacebookFriends { get; set; } = [];

    public PlayerAccountDetailsModel? GetAccount(int playerId) => Accounts.Find(account => account.Data.PlayerId == playerId);

    public PlayerAccountDetailsModel? GetAccount(PlayerData login) => GetAccount(login.PlayerId);

    /// <summary>Id 0 is nobody, and gets an entry that is not listed.</summary>
    public PlayerAccountDetailsModel GetOrAddAccount(PlayerData login)
    {
        // The stored entry is returned unchanged; a newer password in the given login is not taken
        // over.
        if (GetAccount(login) is { } known)
            return known;

        // Holds the caller's login object, not a copy, so later changes to it show in the account.
        var account = new PlayerAccountDetailsModel { Data = login };
        if (login.PlayerId != 0)
            Accounts.Add(account);
        return account;
    }

    public PlayerAccountDetailsModel? GetPreferredAccount() => PreferredPlayerId == 0 ? null : GetAccount(PreferredPlayerId);

    /// <summary>
    /// The first match wins; a network other than these two gives null.
    /// </summary>
    public PlayerAccountDetailsModel? GetSocialAccount(string socialId, SocialNetwork network) => network switch
    {
        SocialNetwork.FACEBOOK => Accounts.Find(account => account.Data.FacebookUserId == socialId),
        SocialNetwork.GAME_CENTER => Accounts.Find(account => account.Data.SocialApiId == socialId),
        _ => null,
    };

    public bool HasAccount(int playerId) => GetAccount(playerId) is not null;

    public bool HasAccount(PlayerData login) => HasAccount(login.PlayerId);

    public void AddSentFbRequest(string userId)
    {
        if (!SentFacebookFriendRequests.Contains(userId))
            SentFacebookFriendRequests.Add(userId);
    }
}
