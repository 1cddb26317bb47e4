namespace SceneEngine;

/// <summary>
/// Shows a model in the pose of the nearest skeleton on or above its object. Many parts can share one skeleton.
/// </summary>
public sealed class SkinnedRenderer : ModelRenderer
{
    /// <summary>
    /// How much farther from its origin than at rest a pose may reach and still be drawn at the picture's edge.
    /// </summary>
    private const float PoseMargin = 1.5f;

    private Matrix4x4[] _joints = [];
    private int[] _boneOfJoint = [];
    private (Model? Part, Model? Rig) _matched;

    public override Bounds Bounds
    {
        get
        {
            if (FindSkeleton() is not { } skeleton)
                return base.Bounds;

            var rest = ShownMesh.Bounds;
            float reach = MathF.Max(skeleton.Reach, rest.Center.Length() + rest.Extents.Length()) * PoseMargin;
            return new Bounds(Vector3.Zero, new Vector3(reach * 2)).Transformed(Transform.LocalToWorld);
        }
    }

    internal override bool IsAtRest => false;

    /// <summary>Where a vertex of the mesh is in the world now, as the shader will put it.</summary>
    public Vector3 GetPosedVertex(int index)
    {
        var skin = PoseJoints() is { } joints ? ShownMesh.Weights[index].Blend(joints) : Matrix4x4.Identity;
        return Transform.TransformPoint(Vector3.Transform(ShownMesh.Vertices[index], skin));
    }

    internal override void Draw(RenderList list) => DrawParts(list, PoseJoints());

    private protected override TriangleTree FindTriangles() => PoseJoints() is { } joints
        ? new([.. ShownMesh.Vertices.Zip(ShownMesh.Weights, (vertex, skin) => Vector3.Transform(vertex, skin.Blend(joints)))],
            ShownMesh.Triangles)
        : base.FindTriangles();

    private Skeleton? FindSkeleton() => GetComponentInParent<Skeleton>();

    private Matrix4x4[]? PoseJoints()
    {
        if (!Model.Exists() || Model.Joints.Count == 0 || FindSkeleton() is not { Model: { } rig } skeleton)
            return null;

        if (_matched != (Model, rig))
            MatchBones(Model, rig);
        var pose = skeleton.Pose;
        for (int i = 0; i < _joints.Length; i++)
            _joints[i] = _boneOfJoint[i] < 0 ? Matrix4x4.Identity : Model.Joints[i].ModelToBone * pose[_boneOfJoint[i]];
        return _joints;
    }

    private void MatchBones(Model part, Model rig)
    {
        _matched = (part, rig);
        _boneOfJoint = [.. part.Joints.Select(joint => rig.FindBone(joint.Bone))];
        _joints = new Matrix4x4[_boneOfJoint.Length];
        if (Array.IndexOf(_boneOfJoint, -1) is >= 0 and var missing)
            Log.Error($"{this}: the skeleton '{rig.Name}' has no bone '{part.Joints[missing].Bone}' for '{part.Name}'.");
    }
}
