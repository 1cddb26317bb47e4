/*
 * Waits for a start and touches only those switches that differ from what was asked. Without any
 * wishes it performs just the wait. With them it visits the settings twice: the first visit reads
 * the switches and fills a list of actions, and the second is performed from that list, after the
 * wait for the start, and does the touching.
 */
using UIAutomation.Screenplay;
using static UIAutomation.TestModule.GameSettingsScreenPage;
using Touch = UIAutomation.Screenplay.Touch;
using Wait = UIAutomation.Screenplay.Wait;

namespace UIAutomation.TestModule;

/// <summary>Waits for the start, and brings the settings to the wanted values through their screen.</summary>
public sealed class StartWithTask : ITask
{
    private readonly Scene? _startScene;
    private readonly IPerformable _start;
    /// <summary>
    /// A null IsWanted marks a switch that the story did not name, which is neither read nor
    /// touched.
    /// </summary>
    private readonly (By Toggle, bool? IsWanted)[] _toggles;
    private readonly Language? _language;

    public StartWithTask(Scene scene, bool? sfx, bool? music, bool? push, bool? shadows, bool? limitFps, Language? language)
        : this(WaitFor(scene), sfx, music, push, shadows, limitFps, language) => _startScene = scene;

    public StartWithTask(By by, bool? sfx, bool? music, bool? push, bool? shadows, bool? limitFps, Language? language)
        : this(Wait.For(by), sfx, music, push, shadows, limitFps, language)
    {
    }

    private StartWithTask(
        IPerformable start, bool? sfx, bool? music, bool? push, bool? shadows, bool? limitFps, Language? language)
    {
        (_start, _language) = (start, language);
        _toggles =
        [
            (SfxToggle, sfx), (MusicToggle, music), (PushNotificationToggle, push),
            (ShadowsToggle, shadows), (FpsToggle, limitFps),
        ];
    }

    private bool ContainsSettingsChanges =>
        _language is not null || Array.Exists(_toggles, toggle => toggle.IsWanted is not null);

    public Steps PerformAs(Actor actor)
    {
        StepLogger.LogStep($"{actor.Name} attempts to start with {_startScene} stage.");
        List<IPerformable> actions = [_start];
        // These steps fill the list while they run, so they have to finish before the list is
        // performed.
        if (ContainsSettingsChanges)
            yield return Step.For(HandleGameSettingsActions(actor, actions));
        yield return Step.For(actor.AttemptsTo(actions));
    }

    /// <summary>
    /// Any scene other than IslandMap waits for the stage page.
    /// </summary>
    private static WaitForPage WaitFor(Scene scene) => scene == Scene.IslandMap ? Wait.For<IslandPage>() : Wait.For<StagePage>();

    /// <summary>Opens the settings once to see what differs, and notes the touches for a second visit.</summary>
    private Steps HandleGameSettingsActions(Actor actor, List<IPerformable> actions)
    {
        yield return Step.For(actor.AttemptsTo(Navigate.FromIslandScene().To<GameSettingsScreenPage>()));
        actions.Add(Navigate.FromIslandScene().To<GameSettingsScreenPage>());
        foreach (var (toggle, isWanted) in _toggles)
        {
            // A touch flips the switch, so it is noted only for a difference: if music reads true,
            // a wanted false adds a touch and a wanted true adds none.
            if (isWanted is not null && Visibility.WithToggle(toggle).AnsweredBy(actor) != isWanted)
                actions.Add(Touch.On(toggle));
        }

        // The current language is not read, so a named one is touched even if it is already set.
        if (_language is { } language)
            actions.Add(Touch.On(FlagOf(language)));
        // The first visit has to close the screen, because the noted way begins at the island map
        // again.
        yield return Step.For(actor.AttemptsTo(Close.With<GameSettingsScreenPage>()));
        actions.Add(Close.With<GameSettingsScreenPage>());
    }
}
