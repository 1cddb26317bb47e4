/*
 * Reports names that would lead nowhere once an animator plays. Check joins two lazy queries: one
 * examines the graph of each surveyed animator, first by itself and then against the object it
 * sits on; the other compares the names in AnimatesAttribute with the graph of the animator that
 * the marked member holds.
 */
using System.Reflection;

namespace SceneEngine;

/// <summary>
/// Names the parameters and states that code uses on the animator in this field; the asset check looks for them.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AnimatesAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names { get; } = names;
}

/// <summary>
/// Every state, parameter, track target and event receiver that a graph or the code names must be there, and each event in reach.
/// </summary>
internal sealed class AnimatorCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets)
    {
        var ofAnimators =
            from animator in assets.Components<Animator>()
            from message in animator.Graph is { } graph ? [.. InGraph(graph), .. OnObject(graph, animator.GameObject)] : NoGraph
            select new AssetProblem(animator.Source, message);

        // A name passes if it is a parameter or a state in any layer. A member that is empty, or
        // whose animator has no graph, is passed over here.
        var ofCode =
            from component in assets.Components<Component>()
            from field in DesignerField.Of(component.GetType())
            from name in field.Member.GetCustomAttribute<AnimatesAttribute>()?.Names ?? []
            where field.Get(component) is Animator { Graph: { } graph }
                && !HasParameter(graph, name) && graph.AllStates.All(state => state.Name != name)
            select new AssetProblem(component.Source, $"The animator in {field.Name} has no parameter or state '{name}'.");

        return ofAnimators.Concat(ofCode);
    }

    private static IEnumerable<string> NoGraph => ["This animator has no graph."];

    private static IEnumerable<string> InGraph(AnimatorGraph graph)
    {
        foreach (var layer in graph.AllLayers)
        {
            var transitions = layer.States.SelectMany(state => state.Transitions).Concat(layer.FromAnyState).ToList();
            // The target is sought only in the layer of the transition, so a state of that name in
            // another layer does not count.
            foreach (var transition in transitions.Where(transition => layer.FindState(transition.TargetId) is null))
                yield return $"The graph has no state '{transition.To}'.";

            // BlendBy may be null, and OfType drops those. A name that three conditions ask for is
            // reported three times.
            var asked = transitions.SelectMany(transition => transition.When).Select(condition => condition.Parameter)
                .Concat(layer.States.Select(state => state.BlendBy).OfType<string>());
            foreach (string name in asked.Where(name => !HasParameter(graph, name)))
                yield return $"The graph has no parameter '{name}'.";

            // Whoever thinks in seconds would never hear of it.
            foreach (var state in layer.States.Where(state => state.Events.Exists(clipEvent => clipEvent.At.Share > 1)))
                yield return $"An event of the state '{state.Name}' comes after its end, which is 1.";
        }
    }

    private static List<string> OnObject(AnimatorGraph graph, GameObject owner)
    {
        var messages = new List<string>();
        foreach (var track in graph.AllStates.SelectMany(state => state.Tracks))
            Attempt(messages, () => track.Bind(owner));
        foreach (var clipEvent in graph.AllStates.SelectMany(state => state.Events))
        {
            // One receiver is enough. FirstOrDefault gives null when there is none, and the throw
            // turns that into a message by way of Attempt.
            Attempt(messages, () => clipEvent.Receivers(owner).FirstOrDefault()
                ?? throw new FormatException($"Nothing on {owner} answers the event '{clipEvent.Call}'."));
        }
        return messages;
    }

    /// <summary>
    /// Turns a FormatException into a message, so that one failed lookup does not keep the next
    /// from running. Any other exception passes through and ends the check. What the lookup returns
    /// is dropped.
    /// </summary>
    private static void Attempt(List<string> messages, Func<object> lookUp)
    {
        try
        {
            lookUp();
        }
        catch (FormatException exception)
        {
            messages.Add(exception.Message);
        }
    }

    /// <summary>
    /// The comparison is exact: 'run' does not match 'Run'.
    /// </summary>
    private static bool HasParameter(AnimatorGraph graph, string name) =>
        graph.Parameters.Any(parameter => parameter.Name == name);
}
