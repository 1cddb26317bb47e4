namespace Com.Quillmoor.Core.Engine.SingleSignOn.Native;

/// <summary>Sits on the receiver object: passes calls to the wrapper and turns the plugin's messages into events.</summary>
public sealed class NativeBridge : Component, INativeBridge
{
    private INativeWrapper _nativeWrapper = null!;

    public event Action<string>? OnAuthenticationSuccess;

    public event Action<string>? OnAuthenticationFailed;

    public void Init() => Init(new NativeWrapperAndroid());

    public void Init(INativeWrapper wrapper)
    {
        _nativeWrapper = wrapper;
        wrapper.SetListenerGameobject(GameObject);
    }

    public void Authenticate() => _nativeWrapper.Authenticate();

    public bool IsAuthenticated() => _nativeWrapper.IsAuthenticated();

    public string? GetAuthenticationToken() => _nativeWrapper.GetAuthenticationToken();

    public string? GetPlayerSocialId() => _nativeWrapper.GetPlayerSocialId();

    public string? GetPlayerSocialDisplayName() => _nativeWrapper.GetPlayerSocialDisplayName();

    public void Disconnect() => _nativeWrapper.Disconnect();

    public void SSO_Engine_AuthenticationSuccess(string playerSocialId) => OnAuthenticationSuccess?.Invoke(playerSocialId);

    public void SSO_Engine_AuthenticationFailed(string error) => OnAuthenticationFailed?.Invoke(error);
}
