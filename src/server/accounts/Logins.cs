using System.Security.Cryptography;
using ORV.Models;

namespace ORV.Server;

/// <summary>Registers guests, finds the account of a login and hands out sessions.</summary>
internal sealed class Logins(AccountStore accounts)
{
    private const int MaxTimezoneHours = 14;
    private const int QuartersPerHour = 4;
    private const char SessionSeparator = '.';

    /// <summary>A registration that comes again gets the account of the first one, with a new password.</summary>
    /// <param name="locale">The language in which the guest is named.</param>
    public PlayResponse Register(string? requestId, string? locale, string serverUrl, Action<Account> begin)
    {
        var account = accounts.Find(account => account.Registration?.Matches(requestId) is true);
        if (account is null)
        {
            string guest = locale is "de_DE" or "nl_NL" ? "gast" : "guest";
            account = new Account { Id = accounts.NextId, UserName = $"{guest}-{RandomNumberGenerator.GetHexString(10, true)}" };
            account.Registration = requestId is null ? null : Secret.FromRandomToken(requestId);
            begin(account);
        }

        account.Password = Secret.Generate(out string password);
        accounts.Save(account);
        return new PlayResponse(account.Id, account.UserName, password, serverUrl);
    }

    /// <summary>The old password holds no longer.</summary>
    public PlayerData Readmit(int id)
    {
        var account = accounts.Load(id)!;
        account.Password = Secret.Generate(out string password);
        accounts.Save(account);
        return new PlayerData { PlayerId = id, Username = account.UserName, Password = password };
    }

    /// <summary>The account that a login names; its password is still to be checked.</summary>
    /// <remarks>Every first link begins with an id that has no account, so another's damaged file is no reason there.</remarks>
    public Account Find(PlayRequest request) => request.Network == 0
        ? accounts.FindByName(request.Name)
            ?? throw new Refusal(accounts.HasUnreadable ? ErrorCodes.AccountUnreadable : ErrorCodes.AccountNotFound)
        : FindLinked(request) ?? throw new Refusal(ErrorCodes.AccountNotFound);

    /// <inheritdoc cref="Find(PlayRequest)"/>
    public Account? Find(Credentials credentials) =>
        accounts.Load(credentials.player_id) is { } account && account.UserName == credentials.username ? account : null;

    /// <param name="proven">The password that the credentials were found to match; it may have been changed since.</param>
    /// <returns>The value of the session cookie; none when the credentials no longer hold.</returns>
    public string? StartSession(Credentials credentials, Secret proven, long now)
    {
        if (Find(credentials) is not { } account || !account.GetPasswords().Any(kept => kept.Hash.SequenceEqual(proven.Hash)))
            return null;

        if (credentials.client_timestamp is { } wallClock)
        {
            // Quarters first, or the delay of the request would decide which way a zone of half an hour goes.
            double quarters = Math.Round(((double)wallClock.timestamp - now) * QuartersPerHour / TimeSpan.SecondsPerHour);
            double hoursAhead = Math.Round(quarters / QuartersPerHour, MidpointRounding.AwayFromZero);
            ChangeTimezone(account, (int)Math.Clamp(hoursAhead, -MaxTimezoneHours, MaxTimezoneHours));
        }

        account.Registration = null;
        account.Session = Secret.Generate(out string token);
        accounts.Save(account);
        return $"{account.Id}{SessionSeparator}{token}";
    }

    public Account? FindBySession(string? session) =>
        session?.Split(SessionSeparator) is [var owner, var token]
        && int.TryParse(owner, out int id)
        && accounts.Load(id) is { } account
        && account.Session?.Matches(token) is true
            ? account
            : null;

    /// <summary>
    /// Gift and free water stay on the day on which they were claimed. When summer time begins, those of the last hour before
    /// midnight would count for the next day.
    /// </summary>
    private static void ChangeTimezone(Account account, int timezone)
    {
        // Before the first login, the zone was not another one but unknown.
        if (account.Session is not null)
        {
            long shift = (account.State.Timezone - timezone) * TimeSpan.SecondsPerHour;
            account.State.DailyLoginClaimedAt += shift;
            account.State.FreeWaterClaimedAt += shift;
        }

        account.State.Timezone = timezone;
    }

    /// <summary>An id is public, so it counts only with its token. Of no other network can this server check one.</summary>
    private Account? FindLinked(PlayRequest request)
    {
        if (request is not { Network: (int)Networking.SocialNetwork.FACEBOOK, Password: { } token })
            return null;
        if (SocialTokens.IdOf(token) != request.Name)
            return null;
        if (accounts.Find(account => account.SocialId == request.Name) is not { } linked)
            return null;

        linked.SocialPassword ??= Secret.FromRandomToken(token);
        accounts.Save(linked);
        return linked;
    }
}
