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
        {
            return;
        }

        var place = skeleton.Pose[bone];
        if (parent != skeleton.Transform)
            place *= skeleton.Transform.LocalToWorld * parent.WorldToLocal;

        // Read off the axes, since a squashed body shears its bones, and a sheared matrix cannot be decomposed.
        var (right, up, forward) = (place.X.AsVector3(), place.Y.AsVector3(), place.Z.AsVector3());
        Transform.LocalPosition = place.Translation;
        Transform.LocalRotation = Quaternion.LookRotation(forward, up);
        Transform.LocalScale = new Vector3(right.Length(), up.Length(), forward.Length());
    }
}
