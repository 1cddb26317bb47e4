using Com.Quillmoor.Core.Engine.Plugins;
using Com.Quillmoor.Core.Engine.SingleSignOn.Components;
using Com.QuillMoor.Core.Engine.Module;

namespace Com.Quillmoor.Core.Engine.SingleSignOn.Native;

/// <summary>Calls the sign-on plugin; without one, each call logs an error and answers that nobody is signed in.</summary>
public sealed class NativeWrapperAndroid : INativeWrapper
{
    public const string MainClassName = "com.quillmoor.core.singlesignon.SingleSignOn";

    private readonly NativeObject? _androidJo;
    private GameObject? _listener;

    public NativeWrapperAndroid()
    {
        try
        {
            _androidJo = NativePlugins.GetSharedInstance(MainClassName);
        }
        catch (Exception exception)
        {
            Log.Error($"Android SinglesignOn plugin not found: {exception.Message}");
        }
    }

    public void SetListenerGameobject(GameObject listener)
    {
        _listener = listener;
        Plugin("SetListener")?.Call("SetListener", ModularityUtils.GetModuleGameObjectPath(listener));
    }

    public void Authenticate()
    {
        var settings = SingleSignOnSettings.Instance;
        if (settings.Exists())
            Plugin("Authenticate")?.Call("Authenticate", settings.WebClientID);
        else
            NativeMessages.Send(_listener, SingleSignOnExposedAPI.AuthenticationFailed, "The sign-on settings are missing.");
    }

    public bool IsAuthenticated() => Plugin("IsAuthenticated")?.Call<bool>("IsAuthenticated") ?? false;

    public string? GetAuthenticationToken() =>
        Plugin("Authenticate", missing: "GetAuthenticationToken")?.Call<string>("GetAuthenticationToken");

    public string? GetPlayerSocialId() => Plugin("GetPlayerSocialId")?.Call<string>("GetPlayerSocialId");

    public string? GetPlayerSocialDisplayName() => Plugin("GetPlayerSocialName")?.Call<string>("GetPlayerSocialDisplayName");

    public void Disconnect() => Plugin("Disconnect")?.Call("Disconnect");

    private NativeObject? Plugin(string operation, string missing = "AndroidObject")
    {
        if (_androidJo is null)
            Log.Error($"[SingleSignOn] {operation} : {missing} is null can not communicate with the native code.");
        return _androidJo;
    }
}
