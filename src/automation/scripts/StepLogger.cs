using UIAutomation.Engine3d;

namespace UIAutomation.TestModule;

/// <summary>Lets a test mark its steps in the report of the run.</summary>
public static class StepLogger
{
    public const string Mark = "[AUTOMATION_STEP]";

    public delegate void LogStepHandler(string message);

    public static event LogStepHandler? OnLogStep;

    public static void LogStep(string message) => OnLogStep?.Invoke(StringUtils.Stamp($"{Mark} {message}"));
}
