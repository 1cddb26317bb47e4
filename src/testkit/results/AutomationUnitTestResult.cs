namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>The outcome of a test or a suite, with what is known of the test.</summary>
public sealed class AutomationUnitTestResult : IAutomationTestResult
{
    public bool Executed { get; set; }
    public AutomationTestResultState ResultState { get; set; }
    public required AutomationUnitTestInfo Test { get; set; }
    public double Duration { get; set; }
    public string? Message { get; set; }
    public string? StackTrace { get; set; }
    public bool IsIgnored { get; set; }
    public bool IsSuite { get; set; }
    public string? Logs { get; set; }
    public bool Outdated { get; set; }

    public string Name => Test.MethodName;
    public string FullName => Test.FullName;
    public string Id => Test.Id;
    public bool IsSuccess => ResultState == AutomationTestResultState.Success;
    public bool IsFailure => ResultState == AutomationTestResultState.Failure;
    public bool IsError => ResultState == AutomationTestResultState.Error;
    public bool IsInconclusive => ResultState == AutomationTestResultState.Inconclusive;

    /// <summary>Takes over the outcome of a finished test, and keeps what it knows of the test.</summary>
    public void Update(IAutomationTestResult source, bool outdated)
    {
        (ResultState, Duration, Executed) = (source.ResultState, source.Duration, source.Executed);
        (Message, Logs, StackTrace) = (source.Message, source.Logs, source.StackTrace);
        (IsIgnored, Outdated) = (source.IsIgnored || Test.IsIgnored, outdated);
    }
}
