/*
 * Describes an NUnit test or suite by copying its names, categories, assembly path and ignored
 * state into plain settable properties. The two public constructors for NUnit objects first go
 * through a private one that fills what both kinds share, then add their own names. Equality and
 * hash code rest on Id alone.
 */
using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

namespace UIAutomation.TestkitFramework.TestRunner;

/// <summary>What a test or a suite is called and where it lies. Two with one id are the same.</summary>
public sealed class AutomationUnitTestInfo
{
    /// <summary>
    /// With only an id, the other texts stay empty, yet the object equals a full description with
    /// that id.
    /// </summary>
    public AutomationUnitTestInfo(string id = "") => Id = id;

    /// <summary>
    /// Naming the argument selects the private constructor; a bare method would bind to this same
    /// constructor.
    /// </summary>
    public AutomationUnitTestInfo(TestMethod method) : this(test: method)
    {
        (MethodName, FullMethodName) = (method.Method.Name, $"{method.Method.MethodInfo}");
        ClassName = method.TypeInfo?.Name ?? "";
        Namespace = method.Method.MethodInfo.DeclaringType?.Namespace ?? "";
    }

    public AutomationUnitTestInfo(TestSuite suite) : this(test: suite) =>
        (MethodName, FullMethodName, ClassName) = (suite.MethodName ?? "", suite.MethodName ?? "", suite.ClassName ?? "");

    private AutomationUnitTestInfo(Test test)
    {
        ArgumentNullException.ThrowIfNull(test);
        (Id, FullName, FullClassName) = (test.Id, test.FullName, test.ClassName ?? "");
        // A full name ending in Adds(1,"(x)") gives 1,"(x)", since the first opening and the last
        // closing parenthesis count.
        ParamName = ExtractMethodCallParametersString(test.FullName);
        Categories = [.. test.Properties[PropertyNames.Category].Cast<string>()];
        AssemblyPath = GetAssemblyPath(test);
        IsIgnored = test.RunState == RunState.Ignored;
    }

    public string ParamName { get; set; } = "";
    public string MethodName { get; set; } = "";
    public string FullMethodName { get; set; } = "";
    public string ClassName { get; set; } = "";
    public string FullClassName { get; set; } = "";
    public string Namespace { get; set; } = "";
    public string FullName { get; set; } = "";
    public string[] Categories { get; set; } = [];
    public string AssemblyPath { get; set; } = "";
    public string Id { get; set; }
    public bool IsIgnored { get; set; }

    public static bool operator ==(AutomationUnitTestInfo? a, AutomationUnitTestInfo? b) => a is not null && a.Equals(b);

    public static bool operator !=(AutomationUnitTestInfo? a, AutomationUnitTestInfo? b) => !(a == b);

    /// <summary>
    /// Climbs the parents until a test assembly whose full name is an existing file; past the root
    /// the answer is empty.
    /// </summary>
    public static string GetAssemblyPath(ITest? test) => test switch
    {
        null => "",
        TestAssembly when File.Exists(test.FullName) => test.FullName,
        _ => GetAssemblyPath(test.Parent),
    };

    /// <summary>The arguments of a test case, without their parentheses.</summary>
    public static string ExtractMethodCallParametersString(string fullName) =>
        (fullName.IndexOf('('), fullName.LastIndexOf(')')) is ( >= 0 and var open, var close) && close > open
            ? fullName[(open + 1)..close]
            : "";

    public override bool Equals(object? obj) => obj is AutomationUnitTestInfo other && other.Id == Id;

    /// <summary>
    /// The hash follows Id, so Id must not change while the object is a key in a dictionary or set.
    /// </summary>
    public override int GetHashCode() => Id.GetHashCode();
}
