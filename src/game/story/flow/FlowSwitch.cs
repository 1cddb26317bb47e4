using System.Runtime.CompilerServices;

namespace ORV.Flow;

/// <summary>How nodes and verbs treat the objects that they are given.</summary>
internal static class FlowSwitch
{
    /// <summary>Goes by whether an object is active in the hierarchy; none for <paramref name="on"/> is the opposite.</summary>
    public static void Set(IEnumerable<GameObject?> targets, bool? on, bool alone)
    {
        foreach (var target in targets)
        {
            if (target.Exists() && on != target.ActiveInHierarchy)
                Set(target, !target.ActiveInHierarchy, alone);
        }
    }

    /// <summary>Switches objects until the script releases them, or cannot go on.</summary>
    public static void Hold(FlowGraph graph, IEnumerable<GameObject?> targets, bool on)
    {
        foreach (var target in targets.OfType<GameObject>())
        {
            graph.Holds.Take(target, () => target.OrNull()?.SetActive(!on));
            target.SetActive(on);
        }
    }

    public static void Release(FlowGraph graph, IEnumerable<GameObject?> targets, bool on)
    {
        foreach (var target in targets.OfType<GameObject>())
        {
            target.OrNull()?.SetActive(on);
            graph.Holds.Forget(target);
        }
    }

    /// <summary>The component that a node acts on. Without it the node is skipped with a warning.</summary>
    public static T? Acting<T>(this GameObject? target, [CallerMemberName] string verb = "") where T : Component
    {
        var component = target.OrNull()?.GetComponent<T>();
        if (!component.Exists())
            Log.Warning($"A script's {verb} is skipped: {(target.Exists() ? target : "nothing")} has no {typeof(T).Name}.");
        return component;
    }

    private static void Set(GameObject target, bool on, bool alone)
    {
        if (!alone)
        {
            foreach (var below in target.SelfAndDescendants(includeInactive: true).Skip(1).ToList())
                below.SetActive(on);
        }

        target.SetActive(on);
    }
}
