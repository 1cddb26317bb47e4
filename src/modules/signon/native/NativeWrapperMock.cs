using Com.Quillmoor.Core.Engine.Plugins;

namespace Com.Quillmoor.Core.Engine.SingleSignOn.Native;

/// <summary>Signs a made-up player in at once and for good, without any plugin.</summary>
public sealed class NativeWrapperMock : INativeWrapper
{
    private const string SocialId = "mock-player-social-id";

    private GameObject? _listener;
    private bool _isAuthenticated;

    public void SetListenerGameobject(GameObject listener) => _listener = listener;

    public void Authenticate()
    {
        _isAuthenticated = true;
        NativeMessages.Send(_listener, SingleSignOnExposedAPI.AuthenticationSuccess, SocialId);
    }

    public bool IsAuthenticated() => _isAuthenticated;

    public string GetAuthenticationToken() => "mock-token";

    public string GetPlayerSocialId() => SocialId;

    public string GetPlayerSocialDisplayName() => "mock-player-name";

    public void Disconnect()
    {
    }
}
