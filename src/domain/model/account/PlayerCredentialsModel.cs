using ORV.Helper;

namespace ORV.Models;

/// <summary>The active login, and the last one for each master server.</summary>
public sealed class PlayerCredentialsModel : IModel
{
    /// <summary>By the host name of the master server.</summary>
    public SerializableDictionary<string, PlayerData> Data { get; set; } = [];
    public int PlayerId { get; set; }
    public string Username { get; set; } = "";
    public string Password { get; set; } = "";
    public string Email { get; set; } = "";
    public string FacebookUserId { get; set; } = "";
    public string FacebookUsername { get; set; } = "";
    public string SocialApiUsername { get; set; } = "";
    public string SocialApiId { get; set; } = "";

    /// <summary>The active login as a record of its own.</summary>
    public PlayerData ToPlayerData() =>
        new(PlayerId, Username, Password, Email, FacebookUserId, FacebookUsername, SocialApiUsername, SocialApiId);

    /// <summary>Takes over all but the name in the social network, which comes from logging in there.</summary>
    public void SetActive(PlayerData login)
    {
        PlayerId = login.PlayerId;
        Username = login.Username;
        Password = login.Password;
        Email = login.Email;
        FacebookUserId = login.FacebookUserId;
        SocialApiUsername = login.SocialApiUsername;
        SocialApiId = login.SocialApiId;
    }
}
