namespace ORV.Networking;

/// <summary>The master server has turned the stored login down with this code.</summary>
public sealed record AccountRejected(string Code)
{
    public const string NotFound = "AccountNotFound";
    public const string Unreadable = NotFound + "/Unreadable";
    public const string WrongPassword = "CredentialsInvalid";
}
