namespace ORV.Game.Pathfinding;

/// <summary>Marks the ground under an object as blocked, or as better walked around.</summary>
public sealed class PathfindingCollider : Component
{
    /// <summary>In the object's own space; in a file, the centre and then the size.</summary>
    public Bounds Bounds = new(Vector3.Zero, Vector3.One);
    public CollisionType Type = CollisionType.Resistance;

    /// <summary>It counts only while it is switched on. Any other is stamped once, by the stage's loader.</summary>
    public bool IsDynamic;

    private readonly List<int> _usedPixels = [];
    private PathfindingService? _pathfindingService;

    public enum CollisionType { None, Resistance, Blocking }

    [Inject]
    public void AfterInject(PathfindingService pathfindingService)
    {
        _pathfindingService = pathfindingService;
        if (IsActiveAndEnabled)
            Enabled();
    }

    /// <summary>Stamps it where it stands now, and nowhere else.</summary>
    public void Apply()
    {
        Revert();
        _pathfindingService?.FindPixelsBlockedByCollider(this, _usedPixels);
        _pathfindingService?.ApplyCollider(this, _usedPixels);
    }

    /// <summary>The cells of a grid that it touches.</summary>
    /// <param name="corner">Of the first cell.</param>
    public IEnumerable<(int X, int Z)> CellsUnder(Vector2 corner, float cellSize)
    {
        var footprint = new Bounds(Bounds.Center with { Y = 0 }, Bounds.Size with { Y = 0 }).Transformed(Transform.LocalToWorld);
        var (first, last) = ((footprint.Min.XZ - corner) / cellSize, (footprint.Max.XZ - corner) / cellSize);
        var toLocal = Transform.WorldToLocal;
        for (int z = (int)first.Y; z <= Maths.CeilToInt(last.Y); z++)
        {
            for (int x = (int)first.X; x <= Maths.CeilToInt(last.X); x++)
            {
                var centre = corner + new Vector2(x + 0.5f, z + 0.5f) * cellSize;
                var local = Vector3.Transform(new Vector3(centre.X, Transform.Position.Y, centre.Y), toLocal) + Vector3.Up;
                if (Bounds.Intersects(new Bounds(local, new Vector3(cellSize, 2, cellSize))))
                    yield return (x, z);
            }
        }
    }

    public void Revert()
    {
        _pathfindingService?.RemoveCollider(this, _usedPixels);
        _usedPixels.Clear();
    }

    protected override void Enabled()
    {
        if (IsDynamic)
            Apply();
    }

    protected override void Disabled()
    {
        if (IsDynamic)
            Revert();
    }
}
