/*
 * Looks up names in the model of the skeleton that uses them and yields a problem for each miss,
 * bones first, then clips. Where there is no skeleton, or it has no model, nothing is reported.
 */
namespace SceneEngine;

/// <summary>
/// Every bone that a socket or a skinned part names, and every clip that an animator names, is in its skeleton.
/// </summary>
internal sealed class SkeletonCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) => MissingBones(assets).Concat(MissingClips(assets));

    /// <summary>
    /// A state names clips in its blend points and by itself; OfType drops the null names. Two
    /// states with the same missing clip give two problems.
    /// </summary>
    private static IEnumerable<AssetProblem> MissingClips(AssetSurvey assets) =>
        from skeleton in assets.Components<Skeleton>()
        from state in skeleton.GetComponent<Animator>()?.Graph?.AllStates ?? []
        from clip in state.Blend.Select(point => point.Clip).Append(state.Clip).OfType<string>()
        where skeleton.Model is { } rig && !rig.Clips.ContainsKey(clip)
        select new AssetProblem(skeleton.Source, $"The skeleton '{skeleton.Model?.Name}' has no clip '{clip}'.");

    private static IEnumerable<AssetProblem> MissingBones(AssetSurvey assets)
    {
        var ofSockets = assets.Components<BoneSocket>().Select(socket => (User: (Component)socket, Bone: socket.Name));
        // The cast gives both sequences one tuple type, so that Concat can join them; a part
        // without a model adds none.
        var ofParts = assets.Components<SkinnedRenderer>()
            .SelectMany(part => (part.Model?.Joints ?? []).Select(joint => (User: (Component)part, joint.Bone)));
        foreach (var (user, bone) in ofSockets.Concat(ofParts))
        {
            if (user.GetComponentInParent<Skeleton>()?.Model is { } rig && rig.FindBone(bone) < 0)
                yield return new AssetProblem(user.Source, $"The skeleton '{rig.Name}' has no bone '{bone}'.");
        }
    }
}
