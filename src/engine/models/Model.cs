namespace SceneEngine;

/// <summary>What a glTF file holds: one mesh with a material for each part, and the bones and clips that move it.</summary>
public sealed class Model : Asset
{
    /// <summary>The most joints that the shaders can take for one mesh.</summary>
    public const int MostJoints = 64;

    /// <summary>All of the file's meshes, at rest; empty in a file of clips.</summary>
    public required Mesh Mesh { get; init; }

    public IReadOnlyList<Material> Materials { get; init; } = [];

    /// <summary>Depth first: each bone is followed by all that hangs on it.</summary>
    public IReadOnlyList<Bone> Bones { get; init; } = [];

    /// <summary>What the joint numbers in the mesh's weights mean.</summary>
    public IReadOnlyList<Joint> Joints { get; init; } = [];

    public IReadOnlyDictionary<string, AnimationClip> Clips { get; init; } = new Dictionary<string, AnimationClip>();

    /// <summary>The place of a bone in <see cref="Bones"/>, or -1.</summary>
    public int FindBone(string name)
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            if (Bones[i].Name == name)
                return i;
        }
        return -1;
    }

    /// <summary>The places of a bone and of all that hangs on it; none for an unknown name.</summary>
    public Range FindBranch(string name)
    {
        int first = FindBone(name);
        if (first < 0)
            return ..0;

        int end = first + 1;
        while (end < Bones.Count && Bones[end].Parent >= first)
            end++;
        return first..end;
    }
}

/// <summary>A bone at rest; <paramref name="Parent"/> is -1 for a root.</summary>
public readonly record struct Bone(string Name, int Parent, BonePose Rest);

/// <summary>Ties vertices to the bone of that name, on whichever skeleton the mesh is worn.</summary>
public readonly record struct Joint(string Bone, Matrix4x4 ModelToBone);

/// <summary>Where a bone stands, as seen from its parent.</summary>
public record struct BonePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public readonly Matrix4x4 ToMatrix() =>
        (Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation)) with { Translation = Position };

    public static BonePose Lerp(in BonePose from, in BonePose to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Lerp(from.Rotation, to.Rotation, share),
        Vector3.Lerp(from.Scale, to.Scale, share));
}
