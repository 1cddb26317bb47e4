/*
 * Checks strings in the code against the keys of the language file, which reaches the analyzer as
 * an additional file. The keys are read once at the start of a compilation and handed to two
 * callbacks: InspectArgument demands a complete key where a parameter asks for one, and
 * InspectLiteral tests other literals more loosely. TakesKey draws the line between the two, so no
 * literal is reported by both.
 */
using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>Flags a text key in code that the English language file lacks. The asset check does the rest.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TextKeyAnalyzer : DiagnosticAnalyzer
{
    private const string LanguageFile = "Base.en_US.xml";

    private static readonly DiagnosticDescriptor Rule = new(
        id: "SE0002",
        title: "A text key has no text",
        messageFormat: $"There is no text '{{0}}' in {LanguageFile}",
        category: "Globalization",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    /// <summary>
    /// Works on the raw text, not on parsed XML, so an entry is seen only if key is the first
    /// attribute and the spacing is exactly this.
    /// </summary>
    private static readonly Regex Entry = new("<text key=\"([^\"]+)\"");
    /// <summary>
    /// Group 1 is the category, the part before the first dot: "menu" in "menu.start.title". A
    /// string without a dot, or with nothing after it, has not the shape of a key.
    /// </summary>
    private static readonly Regex KeyShape = new(@"^(\w+)\.[\w.]+$");

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(start =>
        {
            var file = start.Options.AdditionalFiles.FirstOrDefault(file => Path.GetFileName(file.Path) == LanguageFile);
            // Without the language file nothing is registered, so the rule stays silent instead of
            // reporting every key.
            if (file?.GetText(start.CancellationToken) is not { } language)
                return;

            // ToList runs the query once. The callbacks may run concurrently and only read the
            // list.
            var keys = Entry.Matches(language.ToString()).Cast<Match>().Select(entry => entry.Groups[1].Value).ToList();
            start.RegisterOperationAction(argument => InspectArgument(argument, keys), OperationKind.Argument);
            start.RegisterOperationAction(literal => InspectLiteral(literal, keys), OperationKind.Literal);
        });
    }

    /// <summary>A parameter of ours whose name ends in "key" takes a whole one, be it written there or a constant.</summary>
    private static void InspectArgument(OperationAnalysisContext context, List<string> keys)
    {
        var argument = (IArgumentOperation)context.Operation;
        // ConstantValue covers named constants as well as literals. Text without the shape of a
        // key is passed over.
        if (TakesKey(argument) && argument.Value.ConstantValue.Value is string text
            && KeyShape.IsMatch(text) && !keys.Contains(text))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, argument.Syntax.GetLocation(), text));
        }
    }

    /// <summary>Any other literal is a key, or the beginning of one, if it begins with a category of texts.</summary>
    private static void InspectLiteral(OperationAnalysisContext context, List<string> keys)
    {
        var literal = context.Operation;
        if (literal.Parent is IArgumentOperation argument && TakesKey(argument))
            return;
        if (literal.ConstantValue.Value is not string text || KeyShape.Match(text) is not { Success: true } shape)
            return;

        bool AnyKeyBegins(string start) => keys.Exists(key => key.StartsWith(start, StringComparison.Ordinal));

        // With the one key menu.start, "menu.st" passes, as code may append the rest, and
        // "menu.stop" is reported. "file.txt" passes too, since no key begins with "file.". The
        // added dot keeps a category "men" from matching "menu".
        if (AnyKeyBegins(shape.Groups[1].Value + ".") && !AnyKeyBegins(text))
            context.ReportDiagnostic(Diagnostic.Create(Rule, literal.Syntax.GetLocation(), text));
    }

    /// <summary>
    /// The namespace test leaves out the framework's own parameters, such as the key of a
    /// Dictionary with string keys.
    /// </summary>
    private static bool TakesKey(IArgumentOperation argument) =>
        argument.Parameter is { Type.SpecialType: SpecialType.System_String } parameter
        && parameter.Name.EndsWith("key", StringComparison.OrdinalIgnoreCase)
        && !parameter.ContainingNamespace.ToDisplayString().StartsWith("System", StringComparison.Ordinal);
}
