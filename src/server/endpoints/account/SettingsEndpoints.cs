/*
 * Answers requests about the player's settings, name, support link and login. Map binds each
 * address to a handler: plain reads build a message from the player, while the booked ones change
 * the player's state or account. Changes of login come in two steps, first deriving the secret
 * from the request, then writing to the account once name and password have passed. RequireName is
 * shared with the pets' renaming, and GetSettings with the startup answer.
 */
namespace ORV.Server;

/// <summary>The player's name, login and settings.</summary>
internal static class SettingsEndpoints
{
    private const int MaxNameLength = 32;

    public static void Map(Routes routes, AccountStore accounts)
    {
        routes.Serve("/settings/load", player => new() { message_settings = GetSettings(player) });
        routes.Serve("/settings/support", player =>
            new() { message_support_session = new SupportSession { link = player.Context.ServerUrl + WebFront.SupportPath } });
        routes.Book<Settings>("/settings/settings", ChangeSettings);
        routes.Book<EntityIdentifier>("/settings/rename", Rename);
        routes.Book<SocialConnect>("/settings/socialConnect", (player, link) => Link(player, link, accounts));

        // The answer holds the password, so it must never be kept in the account file for a re-send.
        routes.ServePrepared<Credentials>("/settings/credentials", chosen =>
        {
            // Needs only the request, so it is done before a player is at hand. A missing password
            // becomes an empty string here and is refused later in ChangeLogin, which looks at the
            // chosen text again.
            var password = Secret.FromChosenPassword(chosen.password ?? "");
            return player => ChangeLogin(player.Account, chosen, password, accounts);
        });
    }

    public static Settings GetSettings(Player player) => new() { push_enabled = !player.State.PushDisabled };

    /// <summary>
    /// Trims first and measures afterwards, so "  Ann " becomes "Ann" and 32 characters between
    /// blanks still pass, while 33 are refused. Null, blanks alone and control characters end in
    /// the same refusal.
    /// </summary>
    public static string RequireName(string? name) =>
        name?.Trim() is { Length: > 0 and <= MaxNameLength } trimmed && !trimmed.Any(char.IsControl)
            ? trimmed
            : throw new Refusal(ErrorCodes.InvalidName);

    private static void ChangeSettings(Player player, Settings settings) => player.State.PushDisabled = !settings.push_enabled;

    private static void Rename(Player player, EntityIdentifier name) => player.State.Name = RequireName(name.type);

    /// <summary>Only an account's first link is rewarded. From now on the friends come with their ids in the network.</summary>
    private static GodMessage Link(Player player, SocialConnect link, AccountStore accounts)
    {
        var account = player.Account;
        Refusal.Unless(link.network == SocialNetwork.FACEBOOK && SocialTokens.IsId(link.identifier), ErrorCodes.Unavailable);
        // The search takes in the player's own account too, so linking the same id twice is
        // refused as well.
        Refusal.Unless(accounts.Find(other => other.SocialId == link.identifier) is null, ErrorCodes.AlreadyConnected);
        // Must be asked before the id is written below, or no link would ever count as the first.
        if (account.SocialId is null)
            player.State.Premium += player.Balancing.FacebookConnectPremium;
        (account.SocialId, account.SocialPassword) = (link.identifier, null);
        return new GodMessage { message_friend_list = player.Companions.ToWire() };
    }

    private static GodMessage ChangeLogin(Account account, Credentials chosen, Secret password, AccountStore accounts)
    {
        string userName = RequireName(chosen.username);
        // The owner may be the player, who can thus keep the name and change only the password or
        // email.
        bool isTaken = accounts.FindByName(userName) is { } owner && owner.Id != account.Id;
        Refusal.Unless(!isTaken && !string.IsNullOrEmpty(chosen.password), ErrorCodes.InvalidCredentials);

        // The request object is also the answer, so the trimmed name goes into both. Refusals all
        // come before this line, which leaves the account untouched by them.
        account.UserName = chosen.username = userName;
        account.Email = chosen.email;
        account.Password = password;
        chosen.player_id = account.Id;
        return new GodMessage { message_credentials = chosen };
    }
}
