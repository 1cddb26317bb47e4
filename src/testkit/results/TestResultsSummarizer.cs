/*
 * Reduces results to a list of outcomes and a total duration, from which the properties count
 * afresh at each read. One constructor walks a tree of lines and looks up each test's result; the
 * other takes a flat sequence and adjusts the outcome of what was not executed. Both leave suites
 * out and add through Count.
 */
using State = UIAutomation.TestkitFramework.Common.AutomationTestResultState;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Counts results by their outcome. Suites never count.</summary>
public sealed class TestResultsSummarizer
{
    private readonly List<State> _outcomes = [];
    private TimeSpan _duration;

    /// <summary>Counts the tests of a tree by their state, executed or not.</summary>
    public TestResultsSummarizer(AbstractTestRenderedLine root, IReadOnlyList<AutomationUnitTestResult> results)
    {
        Name = root.FullName;
        Walk(root);

        void Walk(AbstractTestRenderedLine line)
        {
            // The pattern matches anything and merely names the result; the lookup is skipped for
            // suites.
            if (!line.NTest.IsSuite && line.ResultAmong(results) is var result)
                Count(result, result.ResultState);
            foreach (var child in line.GetChildren() ?? [])
                Walk(child);
        }
    }

    /// <summary>Counts what was not executed as ignored or skipped.</summary>
    public TestResultsSummarizer(IEnumerable<IAutomationTestResult> results)
    {
        // A result that was not executed loses its own state: even Success counts as Skipped, or
        // as Ignored if it is marked so.
        foreach (var result in results.Where(result => !result.IsSuite))
            Count(result, result.Executed ? result.ResultState : result.IsIgnored ? State.Ignored : State.Skipped);
    }

    public string? Name { get; }
    public int ResultCount => _outcomes.Count;
    /// <summary>
    /// Of five results with one ignored and one skipped, three have run; inconclusive ones count as
    /// run.
    /// </summary>
    public int TestsRun => ResultCount - TestsNotRun;
    public int TestsNotRun => Ignored + Skipped + NotRunnable;
    public int Passed => Those(State.Success);
    /// <summary>
    /// Cancelled tests have no count of their own and appear here.
    /// </summary>
    public int Errors => Those(State.Error) + Those(State.Cancelled);
    public int Failures => Those(State.Failure);
    public int Inconclusive => Those(State.Inconclusive);
    public int NotRunnable => Those(State.NotRunnable);
    public int Skipped => Those(State.Skipped);
    public int Ignored => Those(State.Ignored);

    /// <summary>In seconds.</summary>
    public double Duration => _duration.TotalSeconds;

    private int Those(State state) => _outcomes.Count(outcome => outcome == state);

    private void Count(IAutomationTestResult result, State outcome)
    {
        _outcomes.Add(outcome);
        // Each duration is rounded to whole milliseconds before adding: 1.2346 seconds adds 1235
        // ms, and 0.0004 adds nothing.
        _duration += TimeSpan.FromMilliseconds(Math.Round(result.Duration * 1000));
    }
}
