namespace ORV.Controller;

/// <summary>Something laid on the ground that one walks over, and that sounds otherwise.</summary>
public sealed class Flooring : Component
{
    /// <summary>One of the names that <see cref="Footsteps"/> knows.</summary>
    public string Ground = "";

    /// <summary>In its own x and z, around its origin.</summary>
    public Vector2 Size = new(2);

    public bool IsUnder(Vector3 place)
    {
        var local = Vector2.Abs(Transform.InverseTransformPoint(place).XZ);
        return IsActiveAndEnabled && local.X <= Size.X / 2 && local.Y <= Size.Y / 2;
    }
}
