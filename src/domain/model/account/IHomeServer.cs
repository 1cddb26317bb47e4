namespace ORV.Networking;

/// <summary>A server inside this program. Its accounts belong to whoever sits here, also when their login is lost.</summary>
public interface IHomeServer
{
    /// <summary>The HTTP header with the word by which the server knows this program's own client.</summary>
    public const string WordHeader = "X-Client-Word";

    /// <summary>Who has this name in their login, else who has played last; none if nobody has.</summary>
    Resident? FindPlayer(string userName);

    /// <summary>Gives the account a new password, and with it the login.</summary>
    PlayerData Readmit(Resident player);
}

/// <summary>An account, and the castaway's name.</summary>
public sealed record Resident(int PlayerId, string Name);
