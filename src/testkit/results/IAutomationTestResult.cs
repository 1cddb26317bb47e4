namespace UIAutomation.TestkitFramework.Common;

/// <summary>How a test has ended.</summary>
public enum AutomationTestResultState : byte
{
    Inconclusive,
    NotRunnable,
    Skipped,
    Ignored,
    Success,
    Failure,
    Error,
    Cancelled,
}

/// <summary>The outcome of a test or a suite.</summary>
public interface IAutomationTestResult
{
    AutomationTestResultState ResultState { get; }

    string? Message { get; }

    string? Logs { get; }

    bool Executed { get; }

    string Name { get; }

    string FullName { get; }

    string Id { get; }

    bool IsSuccess { get; }

    /// <summary>In seconds.</summary>
    double Duration { get; }

    string? StackTrace { get; }

    bool IsIgnored { get; }

    bool IsSuite { get; }
}
