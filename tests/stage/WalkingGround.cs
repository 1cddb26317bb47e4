using ORV.Game.Pathfinding;
using ORV.StageGenerator;

namespace ORV.Tests.Stages;

/// <summary>A level square of 20 metres with cells of one, a wall across it if asked, and whatever a test puts on it.</summary>
internal sealed class WalkingGround : IDisposable, ICustomTerrain
{
    private const int Side = 20;

    /// <param name="hasWall">It runs north at x = 10 and leaves a gap at the northern edge.</param>
    public WalkingGround(bool hasWall = false)
    {
        Rig = new Rig().LogIn();
        bool[,] blocked = new bool[Side, Side];
        for (int z = 0; z < Side - 2; z++)
            blocked[10, z] = hasWall;
        Paths.Init(this, blocked, Vector2.Zero, 1);
    }

    public Rig Rig { get; }

    public PathfindingService Paths => Rig.Get<PathfindingService>();

    public float Height { get; set; }

    public Vector3 Size => new(Side, 1, Side);

    public float ScaleXz { get; set; } = 1;

    public GameObject Put(float x, float z, params Component[] components)
    {
        var thing = new GameObject();
        thing.Transform.Position = new Vector3(x, Height, z);
        foreach (var component in components)
            thing.AddComponent(component);
        Rig.Get<InstantiationService>().ResolveComponentDependencies(thing);
        return thing;
    }

    public PathfindingAgent PutWalker(float x, float z) => Put(x, z, new PathfindingAgent()).RequireComponent<PathfindingAgent>();

    public List<Vector3> FindPath(Vector2 from, Vector2 to)
    {
        List<Vector3>? found = null;
        Paths.FindPathAsync(from, to, [], path => found = path);
        return found!;
    }

    public float GetWorldYForWorldCoordinates(float worldX, float worldZ) => Height;

    public float GetSteepness(float x01, float z01) => 0;

    public float GetRaycastedWorldHeight(float worldX, float worldZ) => Height;

    public void Dispose() => Rig.Dispose();
}
