/*
 * Compares, for every name in the code that stands for a type, the folder of the file using it
 * with the folder that declares the type. FolderOf cuts the folder out of a path, FloorOf turns it
 * into a rank, and Inspect reports when the user's rank is lower than the target's. The callbacks
 * share only read-only data, which concurrent execution requires.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analyzers;

/// <summary>
/// Flags a class of the game that knows one of a higher floor. The folders of the middle floor call each other by nature.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FolderOrderAnalyzer : DiagnosticAnalyzer
{
    private const string Root = "/src/game/";
    /// <summary>
    /// The rank of every folder missing from Floors, so a new folder lands here without an entry.
    /// The ranks above are counted from it: story is 2 and app is 3.
    /// </summary>
    private const int Circle = 1;

    private static readonly ImmutableDictionary<string, int> Floors = ImmutableDictionary<string, int>.Empty
        .Add("core", 0)
        .Add("story", Circle + 1)
        .Add("app", Circle + 2);

    private static readonly DiagnosticDescriptor Rule = new(
        id: "SE0004",
        title: "A folder knows one above it",
        messageFormat: "{0} stands below {1} and must not know {2}",
        category: "Design",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(Inspect, SyntaxKind.IdentifierName, SyntaxKind.GenericName);
    }

    private static void Inspect(SyntaxNodeAnalysisContext context)
    {
        string from = FolderOf(context.Node.SyntaxTree);
        // Nothing ranks above app, so its files leave before the costlier semantic lookup.
        if (FloorOf(from) == Circle + 2 || context.SemanticModel.GetSymbolInfo(context.Node).Symbol is not INamedTypeSymbol type)
            return;

        // A type from a library has no source tree; its folder is then empty and its rank 0, so it
        // is never reported.
        string to = FolderOf(type.Locations.FirstOrDefault()?.SourceTree);
        if (FloorOf(from) < FloorOf(to))
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Node.GetLocation(), from, to, type.Name));
    }

    private static int FloorOf(string folder) => folder.Length == 0 ? 0 : Floors.GetValueOrDefault(folder, Circle);

    /// <summary>Of the game's folders the one that holds the file; none for files from elsewhere.</summary>
    private static string FolderOf(SyntaxTree? tree)
    {
        string path = tree?.FilePath.Replace('\\', '/') ?? "";
        // A miss gives -1 + 10 = 9, which is less than the root's length and marks the path as
        // foreign. For C:/x/src/game/story/A.cs the root is found at 4, start is 14 and end is 19,
        // which leaves "story". A file directly in the root has no further slash and yields an
        // empty name.
        int start = path.LastIndexOf(Root, StringComparison.Ordinal) + Root.Length;
        int end = start < Root.Length ? -1 : path.IndexOf('/', start);
        return end < 0 ? "" : path.Substring(start, end - start);
    }
}
