namespace SceneEngine;

/// <summary>Where a ray met a collider.</summary>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>The colliders of a world. Rays see them where they are now, triggers and all.</summary>
public sealed class Physics
{
    private readonly Triggers _triggers;

    internal Physics() => _triggers = new Triggers(Volumes);

    /// <summary>Kept apart from the meshes, which are many and lie still, while volumes move in every frame.</summary>
    internal ColliderGroup Volumes { get; } = new();

    internal ColliderGroup Meshes { get; } = new();

    /// <summary>Finds the nearest hit. Without <paramref name="layers"/>, all count.</summary>
    public bool Raycast(Ray ray, out RayHit hit, float length = float.PositiveInfinity, LayerMask? layers = null)
    {
        var nearest = Search(ray, length, layers, all: null);
        hit = nearest.GetValueOrDefault();
        return nearest.HasValue;
    }

    /// <summary>One hit for each collider on the way, the nearest first.</summary>
    public List<RayHit> RaycastAll(Ray ray, float length = float.PositiveInfinity, LayerMask? layers = null)
    {
        var hits = new List<RayHit>();
        Search(ray, length, layers, hits);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    internal void ReportTriggers() => _triggers.Report();

    internal void LayerChanged()
    {
        Volumes.ForgetLayers();
        Meshes.ForgetLayers();
    }

    private RayHit? Search(Ray ray, float length, LayerMask? layers, List<RayHit>? all)
    {
        if (ray.Direction == Vector3.Zero)
            return null;

        RayHit? nearest = null;
        foreach (var group in (ReadOnlySpan<ColliderGroup>)[Meshes, Volumes])
        {
            // Or each walker's question for the ground would bring the tree of all that moves up to date.
            if (layers is { } wanted && (group.Layers.Bits & wanted.Bits) == 0)
                continue;

            var search = new RaySearch(group, ray, layers ?? LayerMask.Everything, all);
            group.Tree.Cast(ray.Origin, ray.Direction, nearest?.Distance ?? length, ref search);
            nearest = search.Nearest ?? nearest;
        }
        return nearest;
    }

    private struct RaySearch(ColliderGroup group, Ray ray, LayerMask layers, List<RayHit>? all) : IRayVisitor
    {
        public RayHit? Nearest { get; private set; }

        public float Visit(int item, float reach)
        {
            var collider = group.Colliders[item];
            if (!layers.Contains(collider.GameObject.Layer) || collider.Cast(ray, reach) is not { } found
                || found.Distance > reach)
            {
                return reach;
            }

            var hit = new RayHit(collider, ray.GetPoint(found.Distance), Vector3.Normalize(found.Normal), found.Distance);
            if (all is not null)
            {
                all.Add(hit);
                return reach;
            }
            Nearest = hit;
            return hit.Distance;
        }
    }
}
