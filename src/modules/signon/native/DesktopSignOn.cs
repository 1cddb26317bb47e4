using Com.Quillmoor.Core.Engine.Plugins;

namespace Com.Quillmoor.Core.Engine.SingleSignOn.Native;

/// <summary>The sign-on plugin of a desktop, which has no player account: every sign-in fails in the next frame.</summary>
public sealed class DesktopSignOn
{
    public const string StandsInFor = NativeWrapperAndroid.MainClassName;

    private const string NoAccount = "A desktop has no player account.";

    private static readonly DesktopSignOn Shared = new();

    private string? _listenerPath;

    public static DesktopSignOn SharedInstance() => Shared;

    public void SetListener(string path) => _listenerPath = path;

    public void Authenticate(string webClientId) => World.Current.Post(
        () => NativeMessages.Send(_listenerPath, SingleSignOnExposedAPI.AuthenticationFailed, NoAccount));

    public bool IsAuthenticated() => false;

    public string? GetAuthenticationToken() => null;

    public string? GetPlayerSocialId() => null;

    public string? GetPlayerSocialDisplayName() => null;

    public void Disconnect()
    {
    }
}
