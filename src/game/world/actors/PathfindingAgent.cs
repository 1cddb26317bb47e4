namespace ORV.Game.Pathfinding;

/// <summary>Walks a figure of a stage along a path. Walking is not built yet.</summary>
public class PathfindingAgent : Component
{
    public virtual void StopMovement() => Unbuilt.Reached("Walking");
}
