/*
 * Plays through the settings tabs, alone or in one run. The parent story waits for the profile
 * button and then hands over to its child stories. The two tab stories do their work around a
 * scenario that touches nothing: Before walks from the island map to the tab, and After closes it
 * again.
 */
namespace UIAutomation.TestModule;

/// <summary>All three tabs of the settings, one after the other.</summary>
public sealed class SettingsStory : PlayerStory
{
    public override Steps Before() => Player.AttemptsTo(StartWith.VisibleBy(HudPage.ProfileButton));

    public override Steps StartTestScenario()
    {
        // The support and account stories walk in from the island map, so the story before each
        // has to leave the settings closed.
        yield return Step.For(StartChildTestScenario<GameSettingsStory>());
        yield return Step.For(StartChildTestScenario<SupportSettingsStory>());
        yield return Step.For(StartChildTestScenario<AccountSettingsStory>());
    }
}

/// <summary>The account tab opens and closes.</summary>
public sealed class AccountSettingsStory : PlayerStory
{
    public override Steps Before() => Player.AttemptsTo(Navigate.FromIslandScene().To<AccountSettingsScreenPage>());

    public override Steps StartTestScenario() => OneFrame();

    public override Steps After() => Player.AttemptsTo(Close.With<AccountSettingsScreenPage>());
}

/// <summary>The support tab opens and closes.</summary>
public sealed class SupportSettingsStory : PlayerStory
{
    public override Steps Before() => Player.AttemptsTo(Navigate.FromIslandScene().To<SupportSettingsScreenPage>());

    public override Steps StartTestScenario() => OneFrame();

    public override Steps After() => Player.AttemptsTo(Close.With<SupportSettingsScreenPage>());
}
