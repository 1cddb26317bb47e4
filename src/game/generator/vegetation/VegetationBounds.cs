namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>The room that a cluster of plants, or one plant in it, takes up.</summary>
public class VegetationBounds : Component
{
    /// <summary>In the object's own space.</summary>
    public Bounds Bounds = new(Vector3.Zero, Vector3.One);

    /// <summary>It is so low and broad that it lies on sloping ground instead of standing upright in it.</summary>
    public bool FollowsSlope;

    /// <summary>In the world. It moves and grows with the object, but does not turn.</summary>
    public Bounds bounds
    {
        get => new(Transform.TransformPoint(Bounds.Center), Bounds.Size * Transform.LocalScale);
        set => Bounds = new Bounds(Transform.InverseTransformPoint(value.Center), value.Size / Transform.LocalScale);
    }

    public Vector3 size
    {
        get => Bounds.Size;
        set => Bounds = Bounds with { Size = value };
    }

    public Vector3 center
    {
        get => Bounds.Center;
        set => Bounds = Bounds with { Center = value };
    }
}
