/*
 * Leads from the island map to a settings page through a chain of touches, each followed by a wait
 * for the page it opens. Navigate gives a builder, whose To picks the chain by the type of the
 * destination and notes both ends on the task for the log. The chains share ThroughTheSettings,
 * which goes over the profile to the game tab, and the other tabs add their own steps after it.
 */
using UIAutomation.Screenplay;
using Touch = UIAutomation.Screenplay.Touch;
using Wait = UIAutomation.Screenplay.Wait;

namespace UIAutomation.TestModule;

/// <summary>Makes the tasks that lead from one page to another.</summary>
public static class Navigate
{
    public static NavigateFromIslandBuilder FromIslandScene() => new();
}

/// <summary>A way between two pages, as touches and waits.</summary>
public abstract class NavigateTask(IEnumerable<IAction> actions) : ITask
{
    public const string StepMessage = "{0} attempts to navigate from {1} to {2}.";

    /// <summary>
    /// A copy of the actions, so AddActionsToEnd leaves the caller's collection as it was.
    /// </summary>
    private readonly List<IPerformable> _navigationActions = [.. actions];

    public Type? Start { get; set; }

    public Type? Destination { get; set; }

    /// <summary>
    /// Changes this task and returns the same one. The ways below are made anew at each call, so an
    /// addition does not leak into another task.
    /// </summary>
    public NavigateTask AddActionsToEnd(params IAction[] more)
    {
        _navigationActions.AddRange(more);
        return this;
    }

    public Steps PerformAs(Actor actor)
    {
        StepLogger.LogStep(string.Format(StepMessage, actor.Name, Start?.Name, Destination?.Name));
        yield return Step.For(actor.AttemptsTo(_navigationActions));
    }
}

/// <summary>The ways that begin on the island map.</summary>
public sealed class NavigateFromIsland(params IAction[] actions) : NavigateTask(actions)
{
    public static NavigateFromIsland TheSettings() => ThroughTheSettings();

    /// <summary>
    /// The settings open on the game tab, so the way to the settings already ends there and needs
    /// no touch on a tab.
    /// </summary>
    public static NavigateFromIsland TheGameSettings() => TheSettings();

    public static NavigateFromIsland TheAccountSettings() =>
        ThroughTheSettings(Touch.On(SettingsScreenPage.AccountSettingsTab), Wait.For<AccountSettingsScreenPage>());

    public static NavigateFromIsland TheSupportSettings() =>
        ThroughTheSettings(Touch.On(SettingsScreenPage.HelpSupportTab), Wait.For<SupportSettingsScreenPage>());

    private static NavigateFromIsland ThroughTheSettings(params IAction[] onwards) => new(
    [
        Touch.On(HudPage.ProfileButton), Wait.For<ProfileScreenPage>(),
        Touch.On(ProfileScreenPage.SettingsButton), Wait.For<GameSettingsScreenPage>(),
        .. onwards,
    ]);
}

/// <summary>Picks the way from the island map by the kind of page at its end.</summary>
public sealed class NavigateFromIslandBuilder : NavigateFromBuilder<NavigateFromIsland>
{
    public override NavigateFromIsland To(Type destination)
    {
        // Types are compared exactly, so another page derived from SettingsScreenPage ends in the
        // exception until it gets a case here.
        var way =
            destination == typeof(SettingsScreenPage) || destination == typeof(GameSettingsScreenPage)
                ? NavigateFromIsland.TheSettings()
            : destination == typeof(AccountSettingsScreenPage) ? NavigateFromIsland.TheAccountSettings()
            : destination == typeof(SupportSettingsScreenPage) ? NavigateFromIsland.TheSupportSettings()
            : throw new NavigationPathNotYetImplementedException(string.Format(ErrorMessage, "Island", destination.Name));
        (way.Start, way.Destination) = (typeof(IslandPage), destination);
        return way;
    }
}
