/*
 * Takes the settings from a known start through two passes, the first flipping each switch and the
 * second flipping it back. Before sets the starting values, the scenario opens the settings page
 * and runs both passes there, and After closes the page. The switches are toggled, not set, so
 * each expectation rests on the values from Before and on every earlier toggle having worked. Most
 * checks pair what the page shows with what the game reports.
 */
using UIAutomation.Screenplay;
using UIAutomation.TestModule.Matcher;
using UIAutomation.TestModule.Questions;
using static UIAutomation.TestModule.GameSettingsScreenPage;

namespace UIAutomation.TestModule;

/// <summary>Every switch of the game's settings does what it says, there and back again.</summary>
public sealed class GameSettingsStory : PlayerStory
{
    /// <summary>
    /// The frame limit starts off while the other switches start on, because SwitchEverything
    /// expects it to be their opposite.
    /// </summary>
    public override Steps Before() => GivenThat(Player).WasAbleTo(StartWith.VisibleBy(HudPage.ProfileButton)
        .SfxEnabled(true).MusicEnabled(true).PushNotificationEnabled(true).ShadowEnabled(true).LimitFpsEnabled(false)
        .Lanaguage(Language.English));

    public override Steps StartTestScenario()
    {
        yield return Step.For(GivenThat(Player).WasAbleTo(Navigate.FromIslandScene().To<GameSettingsScreenPage>()));
        // Expects all switches off but the frame limit, which is now on with a target of 30, and a
        // Dutch title.
        yield return Step.For(SwitchEverything(isOn: false, frameRate: 30, Language.Netherlands, "Instellingen"));
        // Flips everything back, so the story ends with the values that Before had set.
        yield return Step.For(SwitchEverything(isOn: true, frameRate: -1, Language.English, "Settings"));
    }

    public override Steps After() => Player.AttemptsTo(Close.With<GameSettingsScreenPage>());

    /// <summary>
    /// Checks only the switch on the page; callers add a question about the game's own state.
    /// </summary>
    private static QuestionConsequence<bool> Shows(By toggle, bool isOn) =>
        SeeThat(Visibility.WithToggle(toggle), Is.EqualTo(isOn));

    /// <summary>
    /// The flag is the state expected after the toggling and does not steer it, so a pass must
    /// start from the opposite state.
    /// </summary>
    private Steps SwitchEverything(bool isOn, int frameRate, Language language, string title)
    {
        yield return Step.For(Should_hear_sound_when_toggling(isOn));
        yield return Step.For(Should_hear_music_when_toggling(isOn));
        yield return Step.For(Should_receive_push_notification_when_toggling(isOn));
        yield return Step.For(Should_see_shadow_when_toggling(isOn));
        // Inverted on purpose: with isOn false, the limit is expected to be on and the frame rate
        // to be 30.
        yield return Step.For(Should_limit_fps_when_toggling(!isOn, frameRate));
        yield return Step.For(Should_see_expected_language_when_changing(language, title));
    }

    private Steps Should_hear_sound_when_toggling(bool isOn)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().ToggleSfx()));
        // The game reports muting, the reverse of the switch: with isOn false, the toggle must
        // show off and IsSfxMuted must be true.
        Then(Player).Should(Shows(SfxToggle, isOn), SeeThat(TheTavrinGameState.IsSfxMuted, Is.EqualTo(!isOn)));
    }

    private Steps Should_hear_music_when_toggling(bool isOn)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().ToggleMusic()));
        Then(Player).Should(Shows(MusicToggle, isOn), SeeThat(TheTavrinGameState.IsMusicMuted, Is.EqualTo(!isOn)));
    }

    private Steps Should_receive_push_notification_when_toggling(bool isOn)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().TogglePushNotification()));
        Then(Player).Should(
            Shows(PushNotificationToggle, isOn), SeeThat(TheTavrinGameState.IsPushNotificationEnabled, Is.EqualTo(isOn)));
    }

    private Steps Should_see_shadow_when_toggling(bool isOn)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().ToggleShadows()));
        Then(Player).Should(Shows(ShadowsToggle, isOn));
        // Asks about the lights of the scene, so a switch that moves without changing the shadows
        // is noticed.
        And(Player).Should(SeeThat(TheTavrinGameState.GetShadowLights, AreShadows.Enabled(isOn)));
    }

    private Steps Should_limit_fps_when_toggling(bool isOn, int frameRate)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().ToggleLimitFps()));
        Then(Player).Should(Shows(FpsToggle, isOn));
        And(Player).Should(SeeThat(TheTavrinGameState.TargetFrameRate, Is.EqualTo(frameRate)));
    }

    /// <summary>
    /// The language is set outright, so unlike the toggles this step does not depend on the value
    /// before it. The translated title shows that the change has reached the page.
    /// </summary>
    private Steps Should_see_expected_language_when_changing(Language language, string title)
    {
        yield return Step.For(When(Player).AttemptsTo(ModifyUi.GameSettings().SetLanguage(language)));
        Then(Player).Should(SeeThat(SettingsScreenPage.GetTitle(), Is.Containing(title)));
    }
}
