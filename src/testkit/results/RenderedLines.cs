/*
 * Builds the tree that lists NUnit tests: a GroupLine holds child lines, a TestLine is a leaf.
 * Lines carry no outcome themselves; ResultAmong finds it in a separate list through the id given
 * at construction. RenderingOptions only carries filter settings.
 */
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>A line of the listed tree of tests; it points at its result by id.</summary>
public abstract class AbstractTestRenderedLine(ITest test) : IComparable<AbstractTestRenderedLine>
{
    /// <summary>
    /// The id comes first, so it decides the sort order, and the full name matters only between
    /// equal ids.
    /// </summary>
    public string UniqueId { get; } = $"[{test.Id}]{test.FullName}";

    public string FullName => test.FullName;

    public string RenderedName { get; protected init; } = test.Name;

    public ITest NTest => test;

    /// <summary>
    /// Compares character by character, not by number: "[10]" comes before "[9]". A line sorts
    /// after null.
    /// </summary>
    public virtual int CompareTo(AbstractTestRenderedLine? other) => string.CompareOrdinal(UniqueId, other?.UniqueId);

    public abstract bool HasResults();

    public abstract IReadOnlyList<AbstractTestRenderedLine>? GetChildren();

    public abstract string GetResultId();

    public ITest GetTest() => test;

    /// <summary>
    /// Throws InvalidOperationException if no result has the id, so the list must cover every line
    /// that is looked up. With duplicates the first wins.
    /// </summary>
    internal AutomationUnitTestResult ResultAmong(IEnumerable<AutomationUnitTestResult> results) =>
        results.First(result => result.Id == GetResultId());
}

/// <summary>The line of one test.</summary>
public sealed class TestLine(TestMethod method, string resultId) : AbstractTestRenderedLine(method)
{
    public override bool HasResults() => false;

    public override IReadOnlyList<AbstractTestRenderedLine>? GetChildren() => null;

    public override string GetResultId() => resultId;
}

/// <summary>The line of a suite, with those of its tests below it.</summary>
public sealed class GroupLine : AbstractTestRenderedLine
{
    private readonly List<AbstractTestRenderedLine> _children = [];
    private readonly string _resultId;

    public GroupLine(TestSuite suite, string resultId) : base(suite)
    {
        _resultId = resultId;
        // A namespace is shown by its whole name, such as A.B, where the NUnit name would be just
        // B.
        if (suite.IsNamespace())
            RenderedName = FullName;
    }

    public void AddChildren(IEnumerable<AbstractTestRenderedLine> lines) => _children.AddRange(lines);

    /// <summary>
    /// True only once children have been added; it says nothing about whether a test has run.
    /// </summary>
    public override bool HasResults() => _children.Count > 0;

    public override IReadOnlyList<AbstractTestRenderedLine> GetChildren() => _children;

    public override string GetResultId() => _resultId;
}

/// <summary>Which lines a view of the results shows.</summary>
public sealed class RenderingOptions
{
    public string? NameFilter { get; set; }
    public bool ShowSucceeded { get; set; }
    public bool ShowFailed { get; set; }
    public bool ShowIgnored { get; set; }
    public bool ShowNotRunned { get; set; }
    public string[]? Categories { get; set; }
}
