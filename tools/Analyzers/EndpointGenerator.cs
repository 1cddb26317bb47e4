/*
 * Turns each enum member marked with the attribute into one line of C# text and joins the lines
 * into the partial class RequestMapping. Initialize sets up the pipeline: CreateFactory runs once
 * per marked member, Collect gathers the results, and Wrap puts the class around them. Only
 * strings leave the transform, so Roslyn can compare them and skip the output step when an edit
 * changes none.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Analyzers;

/// <summary>Makes the factories of the client's requests from the rows marked <c>[Endpoint]</c>.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class EndpointGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var factories = context.SyntaxProvider
            .ForAttributeWithMetadataName(
                "ORV.Networking.EndpointAttribute",
                (node, _) => node is EnumMemberDeclarationSyntax,
                (found, _) => CreateFactory(found.TargetSymbol.Name, found.Attributes[0]))
            .Collect();
        context.RegisterSourceOutput(factories, (output, all) =>
        {
            if (!all.IsEmpty)
                output.AddSource("RequestMapping.g.cs", Wrap(all));
        });
    }

    private static string Wrap(IEnumerable<string> factories) =>
        $"namespace ORV.Networking;\n\npublic static partial class RequestMapping\n{{\n{string.Concat(factories)}}}\n";

    /// <summary>None for logins: their bodies are no wire messages.</summary>
    private static string CreateFactory(string api, AttributeData row)
    {
        if (row.NamedArguments.Any(argument => argument is { Key: "IsLogin", Value.Value: true }))
            return "";

        // A row named GetItem whose second argument is typeof(Filter) gives getItem(global::Filter
        // body) => new(Api.GetItem, body). If that argument holds no type, the factory has no
        // parameter.
        string name = char.ToLowerInvariant(api[0]) + api.Substring(1);
        return row.ConstructorArguments[1].Value is ITypeSymbol body
            ? $"    public static NetworkRequest {name}({body.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)} body) "
                + $"=> new(Api.{api}, body);\n"
            : $"    public static NetworkRequest {name}() => new(Api.{api});\n";
    }
}
