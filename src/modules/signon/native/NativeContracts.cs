namespace Com.Quillmoor.Core.Engine.SingleSignOn.Native;

/// <summary>What can be asked of the platform's sign-on.</summary>
public interface INativeMethods
{
    void Authenticate();

    bool IsAuthenticated();

    string? GetAuthenticationToken();

    string? GetPlayerSocialId();

    string? GetPlayerSocialDisplayName();

    void Disconnect();
}

/// <summary>Calls one platform, which answers by messages to the listener.</summary>
public interface INativeWrapper : INativeMethods
{
    void SetListenerGameobject(GameObject listener);
}

/// <summary>Calls the platform and gives its answers as events.</summary>
public interface INativeBridge : INativeMethods
{
    event Action<string>? OnAuthenticationSuccess;

    event Action<string>? OnAuthenticationFailed;

    void Init();
}

/// <summary>The names of the messages that the bridge receives.</summary>
public static class SingleSignOnExposedAPI
{
    public const string AuthenticationFailed = nameof(NativeBridge.SSO_Engine_AuthenticationFailed);
    public const string AuthenticationSuccess = nameof(NativeBridge.SSO_Engine_AuthenticationSuccess);
}

/// <summary>What proves to a server that the player is signed in.</summary>
public sealed class SingleSignOnVerificationSignature
{
    public string? Token;
}
