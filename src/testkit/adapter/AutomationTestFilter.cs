using System.Xml.Linq;
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>Chooses tests. A test must suit each list that is given, and one entry of it.</summary>
public sealed class AutomationTestFilter
{
    public static AutomationTestFilter Empty { get; } = new();

    /// <summary>Full names.</summary>
    public string[]? Names { get; init; }

    public string[]? Categories { get; init; }

    /// <summary>Tests of the listed tree; anything else is dropped.</summary>
    public object[]? Objects { get; init; }

    internal TestFilter Build()
    {
        var filter = new XElement(
            "filter",
            AnyOf("test", Names),
            AnyOf("cat", Categories),
            AnyOf("id", Objects?.OfType<ITest>().Select(test => test.Id)));
        return TestFilter.FromXml(filter.ToString(SaveOptions.DisableFormatting));
    }

    private static XElement? AnyOf(string kind, IEnumerable<string>? values) =>
        new XElement("or", values?.Select(value => new XElement(kind, value))) is { HasElements: true } any ? any : null;
}
