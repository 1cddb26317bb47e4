namespace UIAutomation.TestkitFramework.Common;

/// <summary>Leaves out of a stack trace what only the framework and the runtime have put there.</summary>
public static class StackTraceFilter
{
    private static readonly string[] Noise =
    [
        "NUnit.Framework.Internal.TestMethod", "NUnit.Framework.Internal.Commands", "NUnit.Framework.Internal.Execution",
        "NUnit.Framework.Internal.TestResult", "NUnit.Framework.Internal.TestSuite", "NUnit.Framework.Assert",
        "NUnit.Framework.Legacy.ClassicAssert", "System.Reflection.MethodBaseInvoker",
    ];

    public static string? Filter(string? stackTrace) => string.IsNullOrEmpty(stackTrace)
        ? stackTrace
        : string.Concat(stackTrace.TrimEnd().Split('\n')
            .Where(line => !FilterLine(line)).Select(line => line.Trim() + Environment.NewLine));

    /// <summary>Whether the line is dropped. One that begins with such a name is a message, not a frame.</summary>
    public static bool FilterLine(string line) => Array.Exists(Noise, name => line.IndexOf(name, StringComparison.Ordinal) > 0);
}
