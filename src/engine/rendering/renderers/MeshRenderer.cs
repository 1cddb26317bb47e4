namespace SceneEngine;

/// <summary>Shows a mesh. Renderers that share mesh and material are drawn together, as instances.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>Shown while there is no mesh.</summary>
    public Primitive Shape { get; set; }

    /// <summary>Multiplies its colours. Unlike a material of its own, that keeps it among the other instances.</summary>
    public Color Tint { get; set; } = Color.White;

    public override int MaterialCount => ShownMesh.PartCount;

    public override Bounds Bounds => ShownMesh.Bounds.Transformed(Transform.LocalToWorld);

    /// <summary>What is drawn: an empty mesh when there is nothing.</summary>
    public virtual Mesh ShownMesh => Mesh.Exists() ? Mesh : World.Rendering.GetPrimitive(Shape);

    /// <summary>Tells whether the ray meets what is drawn, not just the box around it.</summary>
    /// <param name="within">In metres.</param>
    public bool IsHit(Ray ray, float within = float.PositiveInfinity)
    {
        var toLocal = Transform.WorldToLocal;
        var (origin, direction) = (Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        return FindTriangles().Cast(origin, direction, within) is not null;
    }

    internal override void Draw(RenderList list) => DrawParts(list, joints: null);

    private protected void DrawParts(RenderList list, Matrix4x4[]? joints)
    {
        var mesh = ShownMesh;
        var instance = new Instance(Transform.LocalToWorld, Tint);
        for (int part = 0; part < mesh.PartCount; part++)
            list.Add(new Surface(mesh, part, GetMaterial(part), Joints: joints), instance);
    }

    /// <summary>Those that are drawn now.</summary>
    private protected virtual TriangleTree FindTriangles() => ShownMesh.TriangleTree;

    private protected override Material GetUsualMaterial(int index) => World.Rendering.GetPlainMaterial(Shader.LitPath);
}
