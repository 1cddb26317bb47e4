using Com.Quillmoor.Core.Engine.SingleSignOn;

namespace ORV.Services;

/// <summary>Turns the sign-on module's reports into a yes or no; the id of its mock is a no.</summary>
public sealed class QuillCoreSocialAuthDelegator(Action<bool> authResultHandler) : ISingleSignOnGameCallbacks
{
    public void OnAuthenticationSuccess(string playerSocialID) =>
        authResultHandler(playerSocialID is not (null or "" or "mock-player-social-id"));

    public void OnAuthenticationFailed(string error) => authResultHandler(false);
}
