/*
 * Collects a start and optional settings through chained calls and hands them to a StartWithTask.
 * The derived classes set either StartScene or StartBy when they are made, and each call here
 * fills one field. Null means that an option was not named: SfxEnabled(false) asks for the switch
 * to be off, while leaving the call out leaves the switch alone.
 */
namespace UIAutomation.TestModule;

/// <summary>Collects the settings that a story starts with; one that is not named stays as it is.</summary>
public class StartWithBuilder : TaskBuilder<StartWithTask>
{
    private bool? _isSfxOn;
    private bool? _isMusicOn;
    private bool? _isPushNotificationOn;
    private bool? _isShadowsOn;
    private bool? _isLimitFpsOn;
    private Language? _language;

    protected Scene? StartScene { get; init; }

    protected By? StartBy { get; init; }

    public StartWithBuilder SfxEnabled(bool isOn) => Set(out _isSfxOn, isOn);

    public StartWithBuilder MusicEnabled(bool isOn) => Set(out _isMusicOn, isOn);

    public StartWithBuilder PushNotificationEnabled(bool isOn) => Set(out _isPushNotificationOn, isOn);

    public StartWithBuilder ShadowEnabled(bool isOn) => Set(out _isShadowsOn, isOn);

    public StartWithBuilder LimitFpsEnabled(bool isOn) => Set(out _isLimitFpsOn, isOn);

    public StartWithBuilder Lanaguage(Language language) => Set(out _language, language);

    /// <summary>
    /// The scene wins if both starts are set, and with neither there is no task but null.
    /// </summary>
    public override StartWithTask? GetTask() =>
        StartScene is { } scene ? new(scene, _isSfxOn, _isMusicOn, _isPushNotificationOn, _isShadowsOn, _isLimitFpsOn, _language)
        : StartBy is { } by ? new(by, _isSfxOn, _isMusicOn, _isPushNotificationOn, _isShadowsOn, _isLimitFpsOn, _language)
        : null;

    /// <summary>
    /// The out parameter writes straight into the caller's field, so a second call for the same
    /// option replaces the first.
    /// </summary>
    private StartWithBuilder Set<T>(out T? option, T value) where T : struct
    {
        option = value;
        return this;
    }
}
