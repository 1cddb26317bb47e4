/*
 * Carries the notifications of one recording pass: the engine sends those about the run, and its
 * event listener those about suites, tests and printed lines, which recorders can pass on to
 * further callbacks.
 */
using NUnit.Framework.Interfaces;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Hears how the recording of a run goes on.</summary>
public interface IAutomationTestRunnerCallback
{
    void OnStartGeneratingEngineTest(string fullName);

    void OnStopGeneratingEngineTest(IAutomationTestResult result);

    void OnStartGeneratingEngineTestSuite(ITest suite);

    void OnStopGeneratingEngineTestSuite();

    void OnStartGeneratingEngineTestRun(string suiteName, int testCount);

    void OnStopGeneratingEngineTestRun();

    void OnStopGeneratingEngineTestRunException(Exception exception);

    void TestOutput(string text);
}
