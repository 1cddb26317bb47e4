using UIAutomation.TestModule;

namespace UIAutomation.Screenplay;

/// <summary>A screen or scene as a test sees it: its locators, and one of them by which it is known to be there.</summary>
public abstract class BasePage(EngineDriver driver)
{
    public EngineDriver Driver { get; set; } = driver;

    public abstract By GetMandatoryDisplayElement();

    public Steps WaitForPageDisplayed() =>
        Driver.WaitForElementIsVisibleInScene(Driver.LocateElement(GetMandatoryDisplayElement()));

    /// <summary>Every kind of page can be made from a driver alone.</summary>
    internal static T Create<T>(Type kind, EngineDriver driver) where T : BasePage => (T)Activator.CreateInstance(kind, driver)!;
}
