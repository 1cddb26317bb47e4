namespace SceneEngine;

/// <summary>A shape that rays hit and that triggers notice, while it is switched on.</summary>
public abstract class Collider : Component
{
    /// <summary>
    /// A trigger tells the components on its object, and on the other's, when another volume comes, stays and goes.
    /// </summary>
    public bool IsTrigger { get; set; }

    /// <summary>The box in the world around the shape.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Counts how often it was switched off, so that an overlap from before can be told from one after.</summary>
    internal int Life { get; private set; }

    private protected virtual ColliderGroup Group => World.Physics.Volumes;

    /// <summary>Where a ray enters the shape; one that starts inside does not.</summary>
    internal abstract SurfaceHit? Cast(Ray ray, float reach);

    protected override void Enabled()
    {
        Group.Add(this);
        Transform.Moved += Group.OnMoved;
    }

    protected override void Disabled()
    {
        Life++;
        Group.Remove(this);
        Transform.Moved -= Group.OnMoved;
    }

    private protected void Reshape<T>(ref T measure, T value)
    {
        measure = value;
        if (IsActiveAndEnabled)
            Group.OnMoved();
    }
}
