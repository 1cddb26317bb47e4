/*
 * Loads each assembly that AssemblyHelper finds into an NUnit runner of its own and joins the
 * loaded trees under one package suite. GetTests has to come first: it builds that suite, fills
 * the list of runners, and turns the tree into display lines and results. RunTests then goes
 * through the same runners in turn, each with a fresh listener that passes events to the callback.
 * The suite is built once and kept for later calls.
 */
using NUnit;
using NUnit.Framework.Api;
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Has the unit-test framework list the tests of this process, and run them once on the calling thread.</summary>
public sealed class AutomationTestkitTestEngine : IAutomationUnitTestEngine
{
    private const string PackageName = "AutomationTestPackage";

    private readonly List<NUnitTestAssemblyRunner> _runners = [];
    /// <summary>
    /// Null until GetTests has run, which is how RunTests knows that the listing is missing.
    /// </summary>
    private TestSuite? _testSuite;

    public AbstractTestRenderedLine GetTests(out AutomationUnitTestResult[] results, out string[] categories)
    {
        List<AutomationUnitTestResult> listed = [];
        // Single holds because the package is no TestAssembly and its children are no namespaces,
        // so they all go below its one line.
        var root = ParseTestList(_testSuite ??= BuildSuite(), listed).Single();
        results = [.. listed];
        categories = [.. listed.SelectMany(result => result.Test.Categories).Distinct()];
        return root;
    }

    public void RunTests(IAutomationTestRunnerCallback? callback) => RunTests(AutomationTestFilter.Empty, callback);

    /// <summary>Whatever goes wrong is told to the callback; without one it is an error line.</summary>
    public void RunTests(AutomationTestFilter filter, IAutomationTestRunnerCallback? callback)
    {
        try
        {
            var suite = _testSuite ?? throw new InvalidOperationException("The tests have not been listed yet.");
            callback?.OnStartGeneratingEngineTestRun(suite.FullName, suite.TestCaseCount);
            foreach (var runner in _runners)
            {
                using var listener = new TestRunnerEventListener(callback);
                runner.Run(listener, filter.Build());
                // The listener holds back what a callback throws while NUnit is running. Rethrown
                // here, it skips the remaining runners and the stop notification, and ends in a
                // catch below.
                listener.ThrowIfACallbackHas();
            }
            callback?.OnStopGeneratingEngineTestRun();
        }
        catch (Exception exception) when (callback is not null)
        {
            callback.OnStopGeneratingEngineTestRunException(exception);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    /// <summary>Namespaces, and all that lies directly in an assembly, stand beside their parent and not below it.</summary>
    private static List<AbstractTestRenderedLine> ParseTestList(ITest test, List<AutomationUnitTestResult> results)
    {
        if (test is TestMethod method)
        {
            results.Add(new AutomationUnitTestResult { Test = new AutomationUnitTestInfo(method) });
            return [new TestLine(method, method.Id)];
        }

        var suite = (TestSuite)test;
        results.Add(new AutomationUnitTestResult
        {
            Test = new AutomationUnitTestInfo(suite),
            IsSuite = true,
            Executed = true,
            ResultState = AutomationTestResultState.Success,
        });
        var group = new GroupLine(suite, suite.Id);
        List<AbstractTestRenderedLine> lines = [group];
        foreach (var child in suite.Tests)
        {
            // For an assembly A with a namespace N that holds a fixture F, N yields one line with
            // F below it. A then returns A and N side by side, and the package takes both as
            // children.
            if (child.IsNamespace() || suite is TestAssembly)
                lines.AddRange(ParseTestList(child, results));
            else
                group.AddChildren(ParseTestList(child, results));
        }

        lines.Sort();
        return lines;
    }

    private TestSuite BuildSuite()
    {
        var package = new TestSuite(PackageName);
        // Tests and events stay on the thread that calls Run, so a command reaches the recorder
        // while the state set by its own test's start still holds.
        Dictionary<string, object> settings = new()
        {
            [FrameworkPackageSettings.RunOnMainThread] = true,
            [FrameworkPackageSettings.SynchronousEvents] = true,
            [FrameworkPackageSettings.NumberOfTestWorkers] = 0,
        };
        foreach (var assembly in AssemblyHelper.GetAssembliesWithTests())
        {
            var runner = new NUnitTestAssemblyRunner(new DefaultTestAssemblyBuilder());
            // An assembly without test cases gets neither a place in the package nor a runner.
            if (runner.Load(assembly, settings) is not Test { TestCaseCount: > 0 } tests)
                continue;

            package.Add(tests);
            _runners.Add(runner);
        }
        return package;
    }
}
