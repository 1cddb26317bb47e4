namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Lists tests and records them.</summary>
public interface IAutomationUnitTestEngine
{
    /// <summary>Comes before any run.</summary>
    AbstractTestRenderedLine GetTests(out AutomationUnitTestResult[] results, out string[] categories);

    void RunTests(AutomationTestFilter filter, IAutomationTestRunnerCallback? callback);
}
