/*
 * Translates NUnit's result of a finished test into the adapter's record, together with the log
 * that the event listener has gathered, and tells namespace suites from others for the engine's
 * list of lines.
 */
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;
using State = UIAutomation.TestkitFramework.Common.AutomationTestResultState;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Turns what the framework knows into our own records.</summary>
public static class TestkitExtensions
{
    public static AutomationUnitTestResult UnitTestResult(this ITestResult result, string logs)
    {
        // The first matching arm wins, so order matters: an ignored test has the status Skipped as
        // well as the label "Ignored", and must be caught before the general Skipped arm. A failed
        // assertion has none of these labels and ends as Failure, while an unexpected exception
        // has the label "Error".
        var state = result.ResultState switch
        {
            { Status: TestStatus.Passed or TestStatus.Warning } => State.Success,
            { Status: TestStatus.Inconclusive } => State.Inconclusive,
            { Label: "Ignored" } => State.Ignored,
            { Status: TestStatus.Skipped } => State.Skipped,
            { Label: "Invalid" } => State.NotRunnable,
            { Label: "Cancelled" } => State.Cancelled,
            { Label: "Error" } => State.Error,
            _ => State.Failure,
        };
        return new AutomationUnitTestResult
        {
            Test = new AutomationUnitTestInfo(result.Test.Id),
            Executed = state is not (State.Ignored or State.Skipped or State.NotRunnable),
            ResultState = state,
            Message = string.IsNullOrEmpty(result.Message) ? null : result.Message,
            StackTrace = result.StackTrace,
            Logs = logs,
            Duration = result.Duration,
            IsIgnored = state == State.Ignored || result.Test.RunState == RunState.Ignored,
        };
    }

    /// <summary>The framework gives a namespace a plain suite, and everything else one of a derived class.</summary>
    internal static bool IsNamespace(this ITest test) => test.GetType() == typeof(TestSuite) && test.Parent is not null;
}
