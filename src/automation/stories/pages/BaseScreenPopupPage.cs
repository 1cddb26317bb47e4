using UIAutomation.Screenplay;

namespace UIAutomation.TestModule;

/// <summary>A page that has a button to close it.</summary>
public abstract class BaseScreenPopupPage(EngineDriver driver) : BasePage(driver)
{
    public abstract By GetCloseButton();
}
