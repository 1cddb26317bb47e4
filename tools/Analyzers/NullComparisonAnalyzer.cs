/*
 * Finds the operand that is tested against null, in == and != as well as in "is null" and "is not
 * null", and reports it if its type descends from EngineObject. Inspect picks out the operand,
 * with IsNull and IsNullPattern recognising the null side, and IsEngineObject then judges the
 * static type. No state is kept between callbacks, so they may run concurrently.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>Flags a comparison of an engine object with null, which a destroyed object would pass.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class NullComparisonAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        id: "SE0001",
        title: "An engine object is compared with null",
        messageFormat: "A destroyed {0} is not null; ask with Exists()",
        category: "Reliability",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Inspect, OperationKind.Binary, OperationKind.IsPattern);
    }

    private static void Inspect(OperationAnalysisContext context)
    {
        // Null may stand on either side, so x == null and null == x both yield x. Other operators
        // and patterns yield nothing and end without a report.
        var compared = context.Operation switch
        {
            IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } comparison =>
                IsNull(comparison.RightOperand) ? comparison.LeftOperand
                : IsNull(comparison.LeftOperand) ? comparison.RightOperand
                : null,
            IIsPatternOperation test when IsNullPattern(test.Pattern) => test.Value,
            _ => null,
        };

        // The compiler may wrap the operand in an implicit conversion, for instance to object. Its
        // type would then hide the engine type, so the conversions are peeled off first. An
        // explicit cast stays, and its target type is what counts.
        while (compared is IConversionOperation { IsImplicit: true } conversion)
            compared = conversion.Operand;
        if (compared?.Type is { } type && IsEngineObject(type))
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), type.Name));
    }

    /// <summary>
    /// HasValue is needed because an operand that is no constant also has a null Value.
    /// </summary>
    private static bool IsNull(IOperation operation) => operation.ConstantValue is { HasValue: true, Value: null };

    private static bool IsNullPattern(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation negated => IsNullPattern(negated.Pattern),
        IConstantPatternOperation constant => IsNull(constant.Value),
        _ => false,
    };

    /// <summary>
    /// Climbs the base types until EngineObject is found or the chain ends in null. A type
    /// parameter is judged by its constraints: with "where T : Door", T counts if Door does.
    /// </summary>
    private static bool IsEngineObject(ITypeSymbol? type) => type switch
    {
        null => false,
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(IsEngineObject),
        { Name: "EngineObject", ContainingNamespace.Name: "SceneEngine" } => true,
        _ => IsEngineObject(type.BaseType),
    };
}
