/*
 * Carries the ids, names and password of one account as plain settable values. Made without
 * arguments it has id 0, which PlayerAccountListModel treats as nobody.
 */
namespace ORV.Models;

/// <summary>The login of one account.</summary>
public sealed class PlayerData
{
    public PlayerData()
    {
    }

    /// <summary>
    /// Seven texts follow one another, so the compiler cannot notice two that are swapped; callers
    /// must keep this order.
    /// </summary>
    public PlayerData(
        int playerId, string username, string password, string email,
        string facebookUserId, string facebookUsername, string socialApiUsername, string socialApiId)
    {
        PlayerId = playerId;
        Username = username;
        Password = password;
        Email = email;
        FacebookUserId = facebookUserId;
        FacebookUsername = facebookUsername;
        SocialApiUsername = socialApiUsername;
        SocialApiId = socialApiId;
    }

    public int PlayerId { get; set; }
    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public string Email { get; set; } = "";
    public string FacebookUserId { get; set; } = "";
    public string FacebookUsername { get; set; } = "";

    /// <summary>The name of the platform's game-services account.</summary>
    public string SocialApiUsername { get; set; } = "";
    public string SocialApiId { get; set; } = "";

    /// <summary>
    /// A shallow copy is enough because the fields are a number and immutable texts; a list added
    /// here would be shared by both copies.
    /// </summary>
    public PlayerData Clone() => (PlayerData)MemberwiseClone();
}
