namespace SceneEngine;

/// <summary>Keeps its object on the bone of the same name, for as long as something hangs below it.</summary>
[Order(Skeleton.PoseOrder + 1)]
public sealed class BoneSocket : Component
{
    protected override void LateUpdate()
    {
        if (Transform.ChildCount == 0 || Transform.Parent is not { } parent)
            return;
        if (parent.GetComponentInParent<Skeleton>() is not { Model: { } rig } skeleton
            || rig.FindBone(Name) is not (>= 0 and var bone))
            return;

        var place = skeleton.Pose[bone];
        if (parent != skeleton.Transform)
            place *= skeleton.Transform.LocalToWorld * parent.WorldToLocal;
        if (Matrix4x4.Decompose(place, out var scale, out var rotation, out var position))
            (Transform.LocalPosition, Transform.LocalRotation, Transform.LocalScale) = (position, rotation, scale);
    }
}
