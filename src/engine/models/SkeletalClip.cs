namespace SceneEngine;

/// <summary>Moves the bones of the model that it came with.</summary>
public sealed class SkeletalClip(BoneTrack[] tracks) : AnimationClip
{
    /// <summary>Writes what the clip moves; all else in <paramref name="pose"/> stays as it is.</summary>
    public void Sample(float time, Span<BonePose> pose)
    {
        foreach (var track in tracks)
        {
            ref var bone = ref pose[track.Bone];
            bone.Position = track.Position?.Sample(time, Vector3.Lerp) ?? bone.Position;
            bone.Rotation = track.Rotation?.Sample(time, Quaternion.Slerp) ?? bone.Rotation;
            bone.Scale = track.Scale?.Sample(time, Vector3.Lerp) ?? bone.Scale;
        }
    }
}

/// <summary>What one clip does to one bone.</summary>
public sealed record BoneTrack(int Bone, BoneKeys<Vector3>? Position, BoneKeys<Quaternion>? Rotation, BoneKeys<Vector3>? Scale);

/// <summary>Values at rising times; stepped ones hold until the next, the others blend into it.</summary>
public sealed record BoneKeys<T>(float[] Times, T[] Values, bool IsStepped = false) where T : struct
{
    public T Sample(float time, Func<T, T, float, T> blend)
    {
        int found = Times.AsSpan().BinarySearch(time);
        int before = found >= 0 ? found : ~found - 1;
        if (before < 0 || before == Times.Length - 1 || IsStepped)
            return Values[Math.Max(before, 0)];
        return blend(Values[before], Values[before + 1], (time - Times[before]) / (Times[before + 1] - Times[before]));
    }
}
