/*
 * Builds and performs a batch of touches on the game settings. The builder holds an immutable task
 * and swaps it for a changed copy at each call, and the task turns its options into touches. It
 * neither opens nor closes the screen, so the game tab has to be open first. A touch flips a
 * switch whatever its state, whereas StartWithTask compares before it touches.
 */
using UIAutomation.Screenplay;
using static UIAutomation.TestModule.GameSettingsScreenPage;
using Touch = UIAutomation.Screenplay.Touch;

namespace UIAutomation.TestModule;

/// <summary>Makes the tasks that change something on a screen that is open.</summary>
public static class ModifyUi
{
    public static ModifyGameSettingsBuilder GameSettings() => new();
}

/// <summary>Collects the switches to touch; naming one twice touches it once.</summary>
public sealed class ModifyGameSettingsBuilder : TaskBuilder<ModifyGameSettingsTask>
{
    private ModifyGameSettingsTask _task = new();

    public ModifyGameSettingsBuilder ToggleSfx() => Set(_task with { ToggleSfx = true });

    public ModifyGameSettingsBuilder ToggleMusic() => Set(_task with { ToggleMusic = true });

    public ModifyGameSettingsBuilder TogglePushNotification() => Set(_task with { TogglePushNotification = true });

    public ModifyGameSettingsBuilder ToggleShadows() => Set(_task with { ToggleShadows = true });

    public ModifyGameSettingsBuilder ToggleLimitFps() => Set(_task with { ToggleLimitFps = true });

    /// <summary>
    /// The last call wins. No choice is held as null, because Netherlands is the zero value of the
    /// enum and could not be told from a default.
    /// </summary>
    public ModifyGameSettingsBuilder SetLanguage(Language language) => Set(_task with { DesiredLanguage = language });

    public override ModifyGameSettingsTask GetTask() => _task with { };

    private ModifyGameSettingsBuilder Set(ModifyGameSettingsTask task)
    {
        _task = task;
        return this;
    }
}

/// <summary>Touches switches and a flag of the open settings, without looking at them.</summary>
public sealed record ModifyGameSettingsTask(
    bool ToggleSfx = false, bool ToggleMusic = false, bool TogglePushNotification = false, bool ToggleShadows = false,
    bool ToggleLimitFps = false, Language? DesiredLanguage = null) : ITask
{
    public Steps PerformAs(Actor actor)
    {
        // This list sets the order of the touches, whatever the order of the builder's calls:
        // SetLanguage(Language.Netherlands) and then ToggleMusic() touches MusicToggle first and
        // NetherlandsButton second.
        By?[] targets =
        [
            ToggleSfx ? SfxToggle : null,
            ToggleMusic ? MusicToggle : null,
            TogglePushNotification ? PushNotificationToggle : null,
            ToggleShadows ? ShadowsToggle : null,
            ToggleLimitFps ? FpsToggle : null,
            DesiredLanguage is { } language ? FlagOf(language) : null,
        ];
        // OfType drops the nulls that stand for options not chosen.
        return actor.AttemptsTo([.. targets.OfType<By>().Select(Touch.On)]);
    }
}
