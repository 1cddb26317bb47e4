/*
 * Writes one assembly attribute for each string constant that story code passes to a marked
 * parameter. The syntax step lets through only arguments in the script folder; EntriesOf then asks
 * the semantic model for the parameter, its mark and the class around the call, and ConstantsIn
 * takes the argument's value apart. The resulting lines are collected into one source, which is
 * added even when there are none.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>Lists for the asset check every constant that a script passes for a parameter marked <c>[Names]</c>.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class ScriptNameGenerator : IIncrementalGenerator
{
    private const string ScriptFolder = "src/game/story/";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var entries = context.SyntaxProvider
            .CreateSyntaxProvider(
                (node, _) => node is ArgumentSyntax && PathOf(node) is not null,
                (found, cancel) => string.Concat(EntriesOf(found, cancel)))
            .Collect();
        context.RegisterSourceOutput(entries, (output, all) => output.AddSource("ScriptNames.g.cs", string.Concat(all)));
    }

    /// <summary>Seen from the asset folder, like all paths in the check's report.</summary>
    private static string? PathOf(SyntaxNode node)
    {
        string path = node.SyntaxTree.FilePath.Replace('\\', '/');
        int start = path.LastIndexOf(ScriptFolder, StringComparison.Ordinal);
        // C:/repo/src/game/story/a/B.cs becomes ../src/game/story/a/B.cs, the same on every
        // machine.
        return start < 0 ? null : "../" + path.Substring(start);
    }

    private static IEnumerable<string> EntriesOf(GeneratorSyntaxContext found, CancellationToken cancel)
    {
        var model = found.SemanticModel;
        if (model.GetOperation(found.Node, cancel) is not IArgumentOperation { Parameter: { } parameter } argument
            || parameter.GetAttributes().FirstOrDefault(mark => mark.AttributeClass?.Name == "NamesAttribute") is not { } names
            || model.GetEnclosingSymbol(found.Node.SpanStart, cancel)?.ContainingType is not { } graph)
        {
            yield break;
        }

        foreach (var constant in ConstantsIn(argument.Value))
        {
            // An enum argument arrives as its bare number, hence the cast back to NameKind.
            // FormatLiteral adds the quotes and escapes, and Roslyn counts lines from 0, hence the
            // + 1.
            yield return $"[assembly: ORV.Flow.ScriptName(typeof({graph.ToDisplayString()}), "
                + $"(ORV.Flow.NameKind){names.ConstructorArguments[0].Value}, "
                + $"{SymbolDisplay.FormatLiteral((string)constant.ConstantValue.Value!, quote: true)}, \"{PathOf(found.Node)}\", "
                + $"{constant.Syntax.GetLocation().GetLineSpan().StartLinePosition.Line + 1})]\n";
        }
    }

    /// <summary>
    /// The constant test comes first, so "a" + "b" is one entry, "ab". The choice open ? "x" : "y"
    /// gives two, and a collection expression gives those of its elements. A variable or a call
    /// gives none.
    /// </summary>
    private static IEnumerable<IOperation> ConstantsIn(IOperation? value) => value switch
    {
        { ConstantValue.Value: string } => [value],
        IConversionOperation conversion => ConstantsIn(conversion.Operand),
        IConditionalOperation choice => ConstantsIn(choice.WhenTrue).Concat(ConstantsIn(choice.WhenFalse)),
        ICollectionExpressionOperation list => list.Elements.SelectMany(ConstantsIn),
        _ => [],
    };
}
