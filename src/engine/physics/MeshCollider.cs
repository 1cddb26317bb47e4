/*
 * Carries each ray into the mesh's own space and lets the mesh's triangle tree find the hit. While
 * enabled it also listens to the mesh, so that a reshaped mesh marks the group's tree as stale.
 */
namespace SceneEngine;

/// <summary>
/// The triangles of a mesh, which rays hit from their front. It is a surface, not a volume: triggers pass through.
/// </summary>
public sealed class MeshCollider : Collider
{
    public Mesh? Mesh
    {
        get;
        set
        {
            // While disabled nothing is subscribed; Enabled does it later. The old mesh must be
            // released before Reshape overwrites the field.
            if (IsActiveAndEnabled)
            {
                field?.Reshaped -= Group.OnMoved;
                value?.Reshaped += Group.OnMoved;
            }
            Reshape(ref field, value);
        }
    }

    public override Bounds Bounds => (Mesh.OrNull()?.Bounds ?? default).Transformed(Transform.LocalToWorld);

    private protected override ColliderGroup Group => World.Physics.Meshes;

    internal override SurfaceHit? Cast(Ray ray, float reach)
    {
        if (!Mesh.Exists())
            return null;

        var toLocal = Transform.WorldToLocal;
        // The direction is not normalized, so distances found here hold in the world too, and
        // reach needs no conversion.
        var (origin, direction) = (Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        // The transposed inverse keeps normals upright on the surface under uneven scale.
        return Mesh.TriangleTree.Cast(origin, direction, reach) is { } hit
            ? hit with { Normal = Vector3.TransformNormal(hit.Normal, Matrix4x4.Transpose(toLocal)) }
            : null;
    }

    protected override void Enabled()
    {
        base.Enabled();
        Mesh?.Reshaped += Group.OnMoved;
    }

    protected override void Disabled()
    {
        base.Disabled();
        Mesh?.Reshaped -= Group.OnMoved;
    }
}
