/*
 * Looks at property reads, method calls and object creations, and reports those whose member
 * belongs to a list of clock sources. Inspect reduces the three kinds of operation to one member
 * symbol, so a single pattern can judge them all. The analyzer keeps no state between callbacks,
 * so they may run concurrently.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Analyzers;

/// <summary>Flags a look at the machine's own clock, which no test can steer. Logging is let off in .editorconfig.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class MachineClockAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        id: "SE0003",
        title: "The machine's clock is read",
        messageFormat: "{0} cannot be steered; ask TimeUtils, World.Calendar, the world's Clock or ServerSettings.Clock",
        category: "Reliability",
        DiagnosticSeverity.Warning,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(
            Inspect, OperationKind.PropertyReference, OperationKind.Invocation, OperationKind.ObjectCreation);
    }

    private static void Inspect(OperationAnalysisContext context)
    {
        ISymbol? member = context.Operation switch
        {
            IPropertyReferenceOperation read => read.Property,
            IInvocationOperation call => call.TargetMethod,
            IObjectCreationOperation creation => creation.Constructor,
            _ => null,
        };

        // Types are matched by their simple name, without the namespace. Any use of a Stopwatch
        // member counts, its constructor included, while the other types are reported only for the
        // members listed: new DateTime(2000, 1, 1) passes, DateTime.UtcNow does not.
        if (member is { ContainingType.Name: "Stopwatch" }
            or { ContainingType.Name: "DateTime" or "DateTimeOffset", Name: "Now" or "UtcNow" or "Today" }
            or { ContainingType.Name: "Environment", Name: "TickCount" or "TickCount64" })
        {
            // A constructor's symbol is named .ctor, so new Stopwatch() appears in the message as
            // "Stopwatch..ctor".
            string name = $"{member.ContainingType.Name}.{member.Name}";
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), name));
        }
    }
}
