using Com.Quillmoor.Core.Engine.SingleSignOn.Native;

namespace Com.Quillmoor.Core.Engine.SingleSignOn;

/// <summary>Signs the player in with the platform's player account.</summary>
public interface ISingleSignOnService
{
    /// <summary>Names who hears the answers; one that comes before this call is lost.</summary>
    void Init(ISingleSignOnGameCallbacks gameCallbacks);

    void Authenticate();

    bool IsAuthenticated();

    string? GetPlayerSocialId();

    string? GetPlayerSocialDisplayName();

    void Disconnect();

    SingleSignOnVerificationSignature GetVerificationSignature();
}

/// <summary>Hears how a sign-in ended.</summary>
public interface ISingleSignOnGameCallbacks
{
    void OnAuthenticationSuccess(string playerSocialID);

    void OnAuthenticationFailed(string error);
}
