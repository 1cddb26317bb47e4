/*
 * Lists the recorded tests with the testkit's engine, runs them under a filter and checks the
 * order of play, the results and the XML file. The constructor does the listing, which a run
 * depends on, and keeps both the tree and the result array. Play then runs the engine, steps the
 * world until the run-finished event, and copies each finished result into that array by its id.
 * Errors that the tests log are taken afterwards with TakeError.
 */
using System.Xml.Linq;
using UIAutomation.TestkitFramework.Common;
using UIAutomation.TestkitFramework.TestRunner;
using UIAutomation.TestModule.Core;
using UIAutomation.Tests.Recorded;

namespace UIAutomation.Tests;

public sealed class TestkitTests : AgentTest
{
    private readonly AutomationTestkitTestEngine _engine = new();
    private readonly AbstractTestRenderedLine _root;
    private readonly AutomationUnitTestResult[] _results;

    public TestkitTests()
    {
        // The list is static, so what an earlier test played would otherwise still be counted
        // here.
        RecordedTests.Played.Clear();
        _root = _engine.GetTests(out _results, out _);
    }

    [Fact]
    public void CommandsAreRecordedFirstAndPlayedInOrderAndTheFirstErrorFailsItsTest()
    {
        Play(AutomationTestFilter.Empty);

        Assert.Equal(["before all", "raft", "sails", "plank 7", "bails", "after all"], RecordedTests.Played);
        Assert.Equal(["cracked\a ]]> through", "sunk"], [TakeError(), TakeError()]);
        // The time is written as 0.0s in the test body but expected with two decimals, so that
        // line cannot be passed on just as it was written. The lines are joined without breaks.
        Assert.Matches(@"^Given a raftWhen it sails-> done: sailing \(0\.\d\ds\)-> done: raft$", Result("Behaves").Logs);
        Assert.Equal((true, "cracked\a ]]> through"), (Result("Breaks").IsFailure, Result("Breaks").Message));
        Assert.Equal("7", Result("Breaks").Test.ParamName);
    }

    /// <summary>
    /// The before-all and after-all steps make up 2 of each count. Behaves adds "raft" and "sails",
    /// which gives 4; Breaks(7) fits the name but not the category, so only the 2 are left.
    /// </summary>
    [Theory]
    [InlineData("UIAutomation.Tests.Recorded.RecordedTests.Behaves", null, 4)]
    [InlineData(null, "sound", 4)]
    [InlineData("UIAutomation.Tests.Recorded.RecordedTests.Breaks(7)", "sound", 2)]
    public void ATestMustSuitEveryPartOfTheFilter(string? name, string? category, int played)
    {
        Play(new AutomationTestFilter { Names = name is null ? null : [name], Categories = category is null ? [] : [category] });

        Assert.Equal(played, RecordedTests.Played.Count);
    }

    [Fact]
    public void TheResultFileCountsTheTestsAndKeepsTheirMessagesWhole()
    {
        Play(AutomationTestFilter.Empty);
        _ = (TakeError(), TakeError());
        string file = Path.Combine(DataPath, "results.xml");

        new TestkitTestResultsWriter(file).SaveTestResult(_root, _results);

        var root = XDocument.Load(file).Root!;
        var cases = root.Descendants("test-case").ToList();
        // The total leaves the ignored test out: 2 were run, 1 of them failed, and 1 is counted
        // apart.
        Assert.Equal(["2", "1", "1"], new[] { "total", "failures", "ignored" }.Select(name => root.Attribute(name)!.Value));
        Assert.Equal(["Success", "Failure", "Ignored"], cases.Select(test => test.Attribute("result")!.Value));
        Assert.Equal("sound", cases[0].Element("Categories")!.Element("category")!.Attribute("name")!.Value);
        Assert.Equal("Area", cases[0].Descendants("property").Single().Attribute("name")!.Value);
        // The bell character is not allowed in XML and has to be gone, while ]]> must survive
        // whole.
        Assert.Equal(["cracked ]]> through", ""], cases[1].Element("failure")!.Elements().Select(part => part.Value));
        Assert.Equal("No wind", cases[2].Element("reason")!.Value);
    }

    [Fact]
    public void ARunBeforeTheListingIsAnErrorAndPlaysNothing()
    {
        new AutomationTestkitTestEngine().RunTests(callback: null);

        Assert.Contains("not been listed", TakeError());
        Assert.Empty(RecordedTests.Played);
    }

    private AutomationUnitTestResult Result(string name) => _results.Single(result => result.Name == name);

    private void Play(AutomationTestFilter filter)
    {
        bool isOver = false;
        using var recorder = new AutomationTestRunnerCallbackList();
        // These events are static: without the removal in the finally block, a handler would stay
        // on after a failure and answer to the runs of later tests.
        EngineAutomationTest.OnEngineTestFinished += Keep;
        EngineTestRun.OnEngineRunFinished += End;
        try
        {
            _engine.RunTests(filter, recorder);
            // RunTests only records the commands. They are played by the frames that StepUntil
            // steps below.
            Assert.Empty(RecordedTests.Played);
            StepUntil(() => isOver);
        }
        finally
        {
            EngineAutomationTest.OnEngineTestFinished -= Keep;
            EngineTestRun.OnEngineRunFinished -= End;
        }

        void Keep(IAutomationTestResult result) =>
            _results.Single(listed => listed.Id == result.Id).Update(result, outdated: false);

        void End() => isOver = true;
    }
}
