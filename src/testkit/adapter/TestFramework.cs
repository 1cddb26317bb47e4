namespace UIAutomation.TestkitFramework.Common;

/// <summary>Where test code hands in its commands, which are recorded now and played later.</summary>
public static class TestFramework
{
    public delegate void IssueCommandHandler(IEnumerator<Wait> command);

    public static event IssueCommandHandler? OnIssuingCommand;

    public static void IssueCommand(IEnumerator<Wait> command) => OnIssuingCommand?.Invoke(command);
}
