using System.Runtime.ExceptionServices;
using System.Text;
using NUnit.Framework.Interfaces;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>
/// Passes the framework's events, and each line that a test prints, on to a callback in the order of their coming.
/// </summary>
internal sealed class TestRunnerEventListener(IAutomationTestRunnerCallback? callback) : TextWriter, ITestListener
{
    private readonly TextWriter _console = Console.Out;
    private readonly TextWriter _consoleErrors = Console.Error;
    private readonly StringBuilder _line = new();
    private StringBuilder? _testLog;
    private ExceptionDispatchInfo? _failure;

    public override Encoding Encoding => Encoding.UTF8;

    public void TestStarted(ITest test)
    {
        // The framework has just put its own writers there, which would keep the lines until the test is over.
        Console.SetOut(this);
        Console.SetError(this);
        if (test.IsSuite)
        {
            Tell(listener => listener.OnStartGeneratingEngineTestSuite(test));
            return;
        }

        _testLog = new StringBuilder();
        Tell(listener => listener.OnStartGeneratingEngineTest(test.FullName));
    }

    public void TestFinished(ITestResult result)
    {
        // What was printed last may lack its line break.
        if (_line.Length > 0)
            WriteLine();

        if (result.Test.IsSuite)
        {
            Tell(listener => listener.OnStopGeneratingEngineTestSuite());
            return;
        }

        // The tests of an ignored fixture end without having begun.
        if (_testLog is null)
            TestStarted(result.Test);
        Tell(listener => listener.OnStopGeneratingEngineTest(result.UnitTestResult($"{_testLog}")));
        _testLog = null;
    }

    public void TestOutput(TestOutput output) => Write(output.Text);

    public void SendMessage(TestMessage message) => WriteLine(message.Message);

    public override void Write(char value)
    {
        if (value != '\n')
        {
            _line.Append(value);
            return;
        }

        string text = $"{_line}".TrimEnd('\r');
        _line.Clear();
        Tell(listener => listener.TestOutput(text));
        _testLog?.AppendLine(text);
    }

    /// <summary>Thrown inside the framework, it would be taken for a test's own failure.</summary>
    public void ThrowIfACallbackHas() => _failure?.Throw();

    protected override void Dispose(bool disposing)
    {
        Console.SetOut(_console);
        Console.SetError(_consoleErrors);
        base.Dispose(disposing);
    }

    private void Tell(Action<IAutomationTestRunnerCallback> news)
    {
        try
        {
            if (callback is not null && _failure is null)
                news(callback);
        }
        catch (Exception exception)
        {
            _failure = ExceptionDispatchInfo.Capture(exception);
        }
    }
}
