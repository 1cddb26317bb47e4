/*
 * Turns a tree of rendered lines and their results into one XML document, written to a file or to
 * a given writer. SaveTestResult has TestResultsSummarizer count the outcomes for the head, while
 * Describe recurses through the lines to build nested suites and cases. The helpers return null
 * for what is absent, which LINQ to XML leaves out of the document. WriteLogs stands apart and
 * puts the tests' logs into a plain text file.
 */
using System.Globalization;
using System.Text;
using System.Xml.Linq;
using NUnit.Framework.Internal;
using UIAutomation.Engine3d;
using static System.FormattableString;

namespace UIAutomation.TestkitFramework.Common;

/// <summary>Writes a tree of results in the second version of the unit-test framework's XML format.</summary>
public sealed class TestkitTestResultsWriter
{
    /// <summary>
    /// XML ends a CDATA section at this mark, so text containing it can't stand in one section:
    /// "a]]&gt;b" is written as "a]]" followed by "&gt;b".
    /// </summary>
    private const string EndOfCharacterData = "]]>";

    /// <summary>
    /// Each constructor sets either this or the writer, and SaveTestResult picks the target by
    /// which one is null.
    /// </summary>
    private readonly string? _fileName;
    private readonly TextWriter? _writer;

    public TestkitTestResultsWriter(string fileName) => _fileName = fileName;

    /// <param name="writer">It is left open.</param>
    public TestkitTestResultsWriter(TextWriter writer) => _writer = writer;

    /// <summary>One after the other, each under its test's name. A file that cannot be written is an error line.</summary>
    public static void WriteLogs(string folder, string fileName, IEnumerable<AutomationUnitTestResult> results)
    {
        // The results are enumerated inside the try as well. Exceptions other than these two kinds
        // reach the caller.
        try
        {
            string logs = string.Concat(results.Select(result => $"***** {result.FullName}\r\n{result.Logs}"));
            // Replaces an existing file, and the encoding puts a byte order mark at its start.
            File.WriteAllText(Path.Combine(folder, fileName), logs, Encoding.UTF8);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The logs of the tests cannot be written: {problem.Message}");
        }
    }

    /// <summary>The document is whole before anything is written, so a fault leaves no half of one.</summary>
    public void SaveTestResult(AbstractTestRenderedLine root, IReadOnlyList<AutomationUnitTestResult> results)
    {
        var document = new XDocument(
            new XDeclaration("1.0", "utf-8", "no"),
            new XComment("This file represents the results of running a test suite"),
            Head(new TestResultsSummarizer(root, results), Describe(root, results)));
        // XDocument.ToString leaves out the declaration, so the writer's branch puts it in front;
        // Save writes it by itself.
        if (_writer is null)
            document.Save(_fileName!);
        else
            _writer.Write($"{document.Declaration}{Environment.NewLine}{document}");
    }

    private static XElement Head(TestResultsSummarizer summary, XElement tree)
    {
        var now = World.Calendar.GetLocalNow();
        // The "total" attribute holds only the tests that have run; ignored, skipped and invalid
        // ones are summed in "not-run". The runtime version is cut to three fields and padded, so
        // 8.0.1 reads 8.0.1.0.
        return new XElement(
            "test-results",
            Attributes(
                ("name", summary.Name), ("total", summary.TestsRun), ("errors", summary.Errors), ("failures", summary.Failures),
                ("not-run", summary.TestsNotRun), ("inconclusive", summary.Inconclusive), ("ignored", summary.Ignored),
                ("skipped", summary.Skipped), ("invalid", summary.NotRunnable),
                ("date", Invariant($"{now:yyyy-MM-dd}")), ("time", Invariant($"{now:HH:mm:ss}"))),
            new XElement("environment", Attributes(
                ("testkit-version", typeof(TestkitTestResultsWriter).Assembly.GetName().Version),
                ("clr-version", $"{Environment.Version.ToString(fieldCount: 3)}.0"),
                ("os-version", Environment.OSVersion), ("platform", Environment.OSVersion.Platform),
                ("cwd", Environment.CurrentDirectory), ("machine-name", Environment.MachineName),
                ("user", Environment.UserName), ("user-domain", Environment.UserDomainName))),
            new XElement("culture-info", Attributes(
                ("current-culture", CultureInfo.CurrentCulture), ("current-uiculture", CultureInfo.CurrentUICulture))),
            tree);
    }

    /// <summary>
    /// Each line needs a result in the list, suites included, or the lookup throws and nothing is
    /// saved.
    /// </summary>
    private static XElement Describe(AbstractTestRenderedLine line, IReadOnlyList<AutomationUnitTestResult> results)
    {
        var (test, result) = (line.NTest, line.ResultAmong(results));
        // Categories and the description are left out because they get their own places below. A
        // key with two values yields two property elements of the same name.
        var properties =
            from key in test.Properties.Keys
            where !key.StartsWith('_') && key is not (PropertyNames.Category or PropertyNames.Description)
            from object? value in test.Properties[key]
            where value is not null
            select new XElement("property", Attributes(("name", key), ("value", value)));
        // Null arguments add nothing: a case has no type, and a test that was not executed has
        // neither success nor time. Half a second is written as 0.500, whatever the culture.
        return new XElement(
            test.IsSuite ? "test-suite" : "test-case",
            Attributes(
                ("type", test.IsSuite ? test.TestType : null), ("name", line.FullName),
                ("description", test.Properties.Get(PropertyNames.Description)),
                ("executed", result.Executed), ("result", result.ResultState)),
            result.Executed
                ? Attributes(("success", result.IsSuccess), ("time", Invariant($"{result.Duration:#####0.000}")), ("asserts", 0))
                : null,
            Group("Categories", result.Test.Categories.Select(name => new XElement("category", Attributes(("name", name))))),
            Group("properties", properties),
            Verdict(result, test.IsSuite),
            Group("results", (line.GetChildren() ?? []).Select(child => Describe(child, results))));
    }

    private static XElement? Verdict(AutomationUnitTestResult result, bool isSuite)
    {
        var message = new XElement("message", CharacterData(result.Message ?? ""));
        // Relies on the order of the enum: the states before Failure, Success among them, give a
        // reason if there is a message, while Failure, Error and Cancelled go on below. A state
        // inserted into the enum must be placed with this in mind.
        if (result.ResultState < AutomationTestResultState.Failure)
            return result.Message is null ? null : new XElement("reason", message);

        // A null trace passes through the filter and yields an empty element.
        var stackTrace = new XElement("stack-trace", CharacterData(StackTraceFilter.Filter(result.StackTrace)));
        // A failed suite gets no failure element; its failed tests carry their own further down
        // the tree.
        return isSuite ? null : new XElement("failure", message, stackTrace);
    }

    /// <summary>The mark that ends a section is split between two sections.</summary>
    private static IEnumerable<XCData>? CharacterData(string? text) => text is null
        ? null
        : StringUtils.XmlText(text).Replace(EndOfCharacterData, "]]\0>").Split('\0').Select(section => new XCData(section));

    /// <summary>
    /// An empty sequence gives null instead of an empty element, so a test without categories has
    /// no Categories element.
    /// </summary>
    private static XElement? Group(string name, IEnumerable<XElement> items) =>
        new XElement(name, items) is { HasElements: true } group ? group : null;

    /// <summary>
    /// Drops attributes whose value is null, since XAttribute would throw on one. Formatting is
    /// invariant, so 1.5 never becomes "1,5".
    /// </summary>
    private static IEnumerable<XAttribute> Attributes(params (string Name, object? Value)[] attributes) =>
        from attribute in attributes
        where attribute.Value is not null
        select new XAttribute(attribute.Name, StringUtils.XmlText(Invariant($"{attribute.Value}")));
}
