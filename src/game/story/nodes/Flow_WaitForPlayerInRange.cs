/*
 * Puts a trigger sphere into a loaded scene and turns its enter and exit callbacks into flow
 * outputs, for the player alone. In arms the node and places the sphere, by its arguments or by
 * the collider of a model object. From then on the callbacks drive it: entering raises
 * PlayerEnter, and leaving raises PlayerLeft, before which the sphere is destroyed and the node
 * disarmed unless it is to stay.
 */
using ORV.Common;

namespace ORV.Flow;

/// <summary>Lays a sphere into a scene and tells when the player enters it, or stands in it already, and leaves it.</summary>
public sealed class Flow_WaitForPlayerInRange : LatentNode
{
    private SphereCollider? _observer;
    private bool _stayAfterTrigger;

    public Flow_WaitForPlayerInRange() =>
        (PlayerEnter, PlayerLeft) = (Own(new FlowOutput(isLatched: false)), Own(new FlowOutput(isLatched: false)));

    public FlowOutput PlayerEnter { get; }

    public FlowOutput PlayerLeft { get; }

    /// <param name="stayAfterTrigger">Without it the sphere goes when the player leaves it.</param>
    /// <param name="targetCollider">An object whose sphere collider gives place and size instead.</param>
    public Flow_WaitForPlayerInRange In(
        FlowGraph graph, string sceneName, Vector3 position, float radius, bool stayAfterTrigger = false,
        GameObject? targetCollider = null)
    {
        Arm(graph);
        _stayAfterTrigger = stayAfterTrigger;
        // A sphere left from an earlier run is moved, not doubled; sceneName counts only when a
        // new one is made.
        var area = _observer = _observer.OrNull() ?? CreateArea(sceneName);
        var model = targetCollider.OrNull()?.RequireComponent<SphereCollider>();
        area.Transform.Position = model?.Transform.Position ?? position;
        area.Transform.Rotation = model?.Transform.Rotation ?? Quaternion.Identity;
        area.Center = model?.Center ?? area.Center;
        area.Radius = model?.Radius ?? radius;
        return this;
    }

    private SphereCollider CreateArea(string sceneName)
    {
        var scene = Graph.World.Scenes.Find(sceneName) ?? throw new DeadEndException($"the scene '{sceneName}' is not loaded.");
        var area = new GameObject("colliderObserver");
        area.Transform.SetParent(scene.Roots[0].Transform);
        area.AddComponent(new ColliderEnterExitObserver { TriggerEnter = OnEntered, TriggerExit = OnLeft });
        return area.AddComponent(new SphereCollider { IsTrigger = true });
    }

    private void OnEntered(GameObject visitor)
    {
        if (FlowGraph.IsPlayer(visitor))
            PlayerEnter.Raise();
    }

    private void OnLeft(GameObject visitor)
    {
        if (!FlowGraph.IsPlayer(visitor))
            return;

        // All is taken down before PlayerLeft is raised: what waits for that may call In again,
        // whose new sphere this cleanup would otherwise destroy.
        if (!_stayAfterTrigger)
        {
            _observer.OrNull()?.GameObject.Destroy();
            _observer = null;
            Disarm();
        }

        PlayerLeft.Raise();
    }
}
