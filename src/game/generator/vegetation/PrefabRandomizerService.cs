/*
 * Works on clusters: objects with a VegetationBounds box whose children are the single plants.
 * Multiplying and joining enlarge the box and add copies of the children. Joining then scatters
 * them at random, while after multiplying the caller must do so with RandomizeObject.
 * UncollideObject pushes touching children apart within the box, and SetToGround drops each onto
 * the terrain.
 */
namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Varies, multiplies and joins clusters of plants, keeping their parts inside the cluster's box.</summary>
public sealed class PrefabRandomizerService
{
    private const float SmallestShare = 0.95f;
    private const float GroundReach = 500;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    public bool ApplyRotation { get; set; } = true;

    /// <summary>As much of the offset as leaves the child inside the parent. One that is too wide ends at the far side.</summary>
    public static Vector3 FixOffsetVector(VegetationBounds parentCollider, VegetationBounds childCollider, Vector3 offset)
    {
        var (parent, child) = (parentCollider.bounds, childCollider.bounds);
        // The upper limit is applied last and so wins when the limits cross: a child from 0 to 6
        // in a parent from 0 to 4 has limits 0 and -2, and gets -2.
        return Vector3.Min(Vector3.Max(offset, parent.Min - child.Min), parent.Max - child.Max) with { Y = offset.Y };
    }

    /// <summary>Draws a scale, an x and a z for each child, if there are at least two.</summary>
    public void RandomizeObject(GameObject gameObject)
    {
        var room = gameObject.RequireComponent<VegetationBounds>().bounds;
        if (gameObject.Transform.ChildCount < 2)
            return;

        var random = RandomStream.Shared;
        foreach (var child in gameObject.Transform.Children)
        {
            // The scale's X is used for all three axes. Each call starts from the present scale,
            // so two calls may shrink a child to 0.9025 of it.
            child.LocalScale = new Vector3(random.Range(SmallestShare * child.LocalScale.X, child.LocalScale.X));
            var box = child.GetComponent<VegetationBounds>()?.bounds ?? child.RequireComponent<Renderer>().Bounds;
            // Limits are shifts from the present place: in a room from 0 to 10, a child from 2 to
            // 4 may move by -2 to 6.
            var (least, most) = (room.Min - box.Min, room.Max - box.Max);
            child.Position += new Vector3(random.Range(least.X, most.X), 0, random.Range(least.Z, most.Z));
        }
    }

    public void UncollideObject(GameObject gameObject, int iterationCount)
    {
        // A push can make new pairs touch, so passes repeat until one finds none or the count runs
        // out.
        for (int pass = 0; pass < iterationCount; pass++)
        {
            if (!UncollideObject(gameObject))
                return;
        }
    }

    /// <summary>Pushes apart each pair of children that touch, and tells whether there was one.</summary>
    public bool UncollideObject(GameObject gameObject)
    {
        var room = gameObject.RequireComponent<VegetationBounds>();
        VegetationBounds[] parts =
            [.. ChildrenOf(gameObject).Select(child => child.GetComponent<VegetationBounds>()).OfType<VegetationBounds>()];
        bool hasMoved = false;
        foreach (var (index, first) in parts.Index())
        {
            // The filter runs as the loop advances, so it sees where earlier pushes have put the
            // first part.
            foreach (var second in parts.Skip(index + 1).Where(second => first.bounds.Intersects(second.bounds)))
            {
                var half = GapBetween(first.bounds, second.bounds) / 2;
                first.Transform.Position += FixOffsetVector(room, first, half);
                second.Transform.Position += FixOffsetVector(room, second, -half);
                // Set even if the room left no space to move, so true means that parts touched.
                hasMoved = true;
            }
        }
        return hasMoved;
    }

    public GameObject MultiplyObject(GameObject source, int factor, bool destroySource)
    {
        var copy = CopyInPlace(source);
        MultiplyObject(copy, factor);
        if (destroySource)
            _instantiationService.DestroyInstance(source);
        return copy;
    }

    /// <summary>The copies stand on their originals until they are spread.</summary>
    public void MultiplyObject(GameObject gameObject, int factor)
    {
        // The area grows by the factor and the height stays: a factor of 4 doubles X and Z.
        gameObject.RequireComponent<VegetationBounds>().size *= new Vector3(MathF.Sqrt(factor)) with { Y = 1 };
        // Taken once, before copies join, so that rounds add up and do not double: 5 children and
        // a factor of 3 make 15.
        var originals = ChildrenOf(gameObject);
        for (int round = 1; round < factor; round++)
            AddCopies(originals, gameObject);
    }

    /// <summary>Both are destroyed.</summary>
    public GameObject CombineObjects(GameObject a, GameObject b)
    {
        var combined = CopyInPlace(a);
        combined.RequireComponent<VegetationBounds>().size += b.RequireComponent<VegetationBounds>().size with { Y = 0 };
        AddCopies(ChildrenOf(b), combined);
        // Brings b's parts into the enlarged box. Parts may still touch afterwards.
        RandomizeObject(combined);
        _instantiationService.DestroyInstance(a);
        _instantiationService.DestroyInstance(b);
        return combined;
    }

    public void SetToGround(GameObject gameObject, LayerMask terrainLayerMask)
    {
        foreach (var child in gameObject.Transform.Children)
        {
            // A child with no ground of this mask within reach below it keeps its place.
            if (gameObject.World.Physics.Raycast(
                new Ray(child.Position, Vector3.Down), out var hit, GroundReach, terrainLayerMask))
            {
                child.Position = hit.Point;
            }
        }
    }

    /// <summary>
    /// Signed for a, and b takes the opposite: with a from 0 to 4 and b from 3 to 7 it is -1, so
    /// each gives way by 0.5. At equal centres a goes towards the larger coordinate.
    /// </summary>
    private static Vector3 GapBetween(Bounds a, Bounds b) => new(
        a.Center.X < b.Center.X ? b.Min.X - a.Max.X : b.Max.X - a.Min.X,
        0,
        a.Center.Z < b.Center.Z ? b.Min.Z - a.Max.Z : b.Max.Z - a.Min.Z);

    private static Transform[] ChildrenOf(GameObject parent) => parent.Transform.Children.ToArray();

    private void AddCopies(Transform[] parts, GameObject parent)
    {
        foreach (var part in parts)
            CopyInPlace(part.GameObject).Transform.SetParent(parent.Transform);
    }

    private GameObject CopyInPlace(GameObject original) => _instantiationService.InstantiatePrefab(original);
}
