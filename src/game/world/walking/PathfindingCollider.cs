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
