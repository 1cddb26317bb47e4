/*
 * Taps through the agent's own debug panel and checks the settings, the event system and the log
 * that its controls change. Click takes the names in order, since one tap may bring up the control
 * for the next.
 */
namespace UIAutomation.Tests;

public sealed class DebugPanelTests() : AgentTest(hasAssets: true)
{
    [Fact]
    public void WidgetsUnderAPointCanBeListedAndIgnoredWhileOnlyThePanelTakesClicks()
    {
        var canvas = NewCanvas();
        Step();
        // Both widgets lie on the middle of the 1920 × 1080 screen, one over the other, so a
        // raycast there meets both.
        NewWidget(canvas, "back", 960, 540, new Image());
        NewWidget(canvas, "front", 960, 540, new Image());

        Click("Automation Debug", "Disable Event System", "Raycast", "View Rayscast Results");
        Assert.NotNull(World.Events.OnlyFor);
        // Click searches only below the agent, so "back" is the panel's entry for the widget and
        // not the widget itself.
        Click("back", "Add to Raycast Ignore List", "Close Automation Debug Panel");

        Assert.Equal(";back;", GameSettings.RaycastTargetsToIgnoreOnIsDisplayed);
        Assert.Null(World.Events.OnlyFor);
    }

    [Fact]
    public void TheLogCanBeSwitchedOnFilteredAndCleared()
    {
        Click("Automation Debug", "Enable Logs");
        AutomationLogger.LogStep("Land ho");
        Step(2);
        Assert.Contains(Agent.GetComponentsInChildren<Text>(), line => line.Value.EndsWith("Land ho"));

        Click("All", "Base", "Clear");

        Assert.Equal(AutomationLogger.FilterGroup.BaseFilter, AutomationLogger.Filter);
        Assert.DoesNotContain(Agent.GetComponentsInChildren<Text>(), line => line.Value.EndsWith("Land ho"));
    }

    private void Click(params string[] names)
    {
        foreach (string name in names)
        {
            Step(2);
            // Single throws unless exactly one control bears the name. The frames before it let
            // the panel build its controls, those after the tap let the tap take effect.
            var target = Agent.GetComponentsInChildren<Selectable>().Single(control => control.Name == name);
            World.Input.Tap(target.RectTransform.ScreenRect.Center);
            Step(4);
        }
    }
}
