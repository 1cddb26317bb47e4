using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>Makes the actions that wait.</summary>
public static class Wait
{
    public static WaitForBy For(By expected) => new(expected);

    public static WaitForEngineElement For(EngineElement expected) => new(expected);

    public static WaitForPage For<T>() where T : BasePage => new(typeof(T));

    /// <summary>Only the kind of the page counts.</summary>
    public static WaitForPage For<T>(T page) where T : BasePage => new(page.GetType());

    public static WaitForSeconds For(float seconds) => new(seconds);

    /// <summary>Writes the step before it looks for the driver, so that a step that fails is in the log too.</summary>
    internal static EngineDriver Announce(Actor actor, object awaited)
    {
        StepLogger.LogStep($"{actor.Name} waits for {awaited} to become visible in the scene.");
        return PlayTheGame.As(actor).Driver;
    }
}

/// <summary>Waits until what a locator names is displayed.</summary>
public sealed class WaitForBy(By expectedBy) : IAction
{
    public Steps PerformAs(Actor actor)
    {
        var driver = Wait.Announce(actor, expectedBy.LocatorValue);
        yield return Step.For(driver.WaitForElementIsVisibleInScene(driver.LocateElement(expectedBy)));
    }
}

/// <summary>Waits until an element is displayed.</summary>
public sealed class WaitForEngineElement(EngineElement expectedElement) : ITask
{
    public Steps PerformAs(Actor actor)
    {
        yield return Step.For(Wait.Announce(actor, expectedElement).WaitForElementIsVisibleInScene(expectedElement));
    }
}

/// <summary>Waits until a kind of page is displayed.</summary>
public sealed class WaitForPage(Type targetPage) : IAction
{
    public Steps PerformAs(Actor actor)
    {
        yield return Step.For(
            BasePage.Create<BasePage>(targetPage, Wait.Announce(actor, targetPage.Name)).WaitForPageDisplayed());
    }
}

/// <summary>Lets engine time pass.</summary>
public sealed class WaitForSeconds(float seconds) : IAction
{
    public Steps PerformAs(Actor actor)
    {
        yield return Step.Seconds(seconds);
    }
}
