using Com.Quillmoor.Core.Engine.SingleSignOn.Native;

namespace Com.Quillmoor.Core.Engine.SingleSignOn;

/// <summary>Passes sign-on calls to the plugin and its answers to the game; who is signed in only the plugin knows.</summary>
public sealed class SingleSignOnService : ISingleSignOnService
{
    private readonly INativeBridge _nativeBridge;
    private ISingleSignOnGameCallbacks? _gameCallbacks;

    public SingleSignOnService(GameObject receiver)
    {
        _nativeBridge = receiver.AddComponent<NativeBridge>();
        _nativeBridge.Init();
        _nativeBridge.OnAuthenticationFailed += error => CallbacksOrComplaint()?.OnAuthenticationFailed(error);
        _nativeBridge.OnAuthenticationSuccess += playerId => CallbacksOrComplaint()?.OnAuthenticationSuccess(playerId);
    }

    public void Init(ISingleSignOnGameCallbacks gameCallbacks) => _gameCallbacks = gameCallbacks;

    public void Authenticate() => _nativeBridge.Authenticate();

    public bool IsAuthenticated() => _nativeBridge.IsAuthenticated();

    public string? GetPlayerSocialId() => _nativeBridge.GetPlayerSocialId();

    public string? GetPlayerSocialDisplayName() => _nativeBridge.GetPlayerSocialDisplayName();

    public void Disconnect() => _nativeBridge.Disconnect();

    public SingleSignOnVerificationSignature GetVerificationSignature() =>
        new() { Token = _nativeBridge.GetAuthenticationToken() };

    private ISingleSignOnGameCallbacks? CallbacksOrComplaint()
    {
        if (_gameCallbacks is null)
            Log.Error("[SingleSingOn] ISingleSignOnGameHandler is null! the authentication response wont be called!");
        return _gameCallbacks;
    }
}
