using System.Security.Cryptography;

namespace ORV.Server;

/// <summary>Registers guests, checks passwords and hands out sessions.</summary>
internal sealed class Logins(AccountStore accounts)
{
    private const int MaxTimezoneHours = 14;
    private const char SessionSeparator = '.';

    /// <summary>A registration that comes again gets the account of the first one, with a new password.</summary>
    public PlayResponse Register(string? requestId, string serverUrl, Action<Account> begin)
    {
        var account = accounts.Find(account => account.Registration?.Matches(requestId) is true);
        if (account is null)
        {
            account = new Account { Id = accounts.NextId, UserName = $"guest-{RandomNumberGenerator.GetHexString(10, true)}" };
            account.Registration = requestId is null ? null : Secret.FromRandomToken(requestId);
            begin(account);
        }

        account.Password = Secret.Generate(out string password);
        accounts.Save(account);
        return new PlayResponse(account.Id, account.UserName, password, serverUrl);
    }

    public PlayResponse Play(PlayRequest request, string serverUrl)
    {
        // A social login brings an id and no proof, and this server has nobody to ask.
        var account = request.Network == 0 ? accounts.FindByName(request.Name) : null;
        Refusal.Unless(account is not null, ErrorCodes.AccountNotFound);
        Refusal.Unless(account.Password?.Matches(request.Password) is true, ErrorCodes.WrongPassword);
        return new PlayResponse(account.Id, account.UserName, request.Password!, serverUrl);
    }

    /// <returns>The value of the session cookie; none when the credentials are wrong.</returns>
    public string? StartSession(Credentials credentials, long now)
    {
        var account = accounts.Load(credentials.player_id);
        if (account is null
            || account.UserName != credentials.username
            || account.Password?.Matches(credentials.password) != true)
            return null;

        if (credentials.client_timestamp is { } wallClock)
        {
            double hoursAhead = Math.Round(((double)wallClock.timestamp - now) / TimeSpan.SecondsPerHour);
            account.State.Timezone = (int)Math.Clamp(hoursAhead, -MaxTimezoneHours, MaxTimezoneHours);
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
}
