namespace SceneEngine;

/// <summary>
/// One run through a state: how far it has come, the events on the way, and the values and clips at that point.
/// </summary>
internal sealed class StatePlayer(Animator animator)
{
    private const float Tolerance = 1e-5f;

    /// <summary>
    /// Legs that whirl faster than this, compared with their clip, are a blur; better that they slide a little.
    /// </summary>
    private const float FastestGait = 2.2f;

    private double _progress;
    private double _announcedUpTo;
    private bool _isAtRest;

    public AnimatorState? State { get; private set; }

    /// <summary>1 is once through.</summary>
    public float Progress => (float)_progress;

    public bool Loops => State is { } state && (state.Loop ?? ClipsOf(state).First?.Loops ?? false);

    private float PlaceInClip => (float)(Loops ? _progress % 1 : HasReached(1) ? 1 : _progress);

    public void Begin(AnimatorState? state, float progress = 0)
    {
        State = state;
        _progress = progress;
        _announcedUpTo = progress - 2 * Tolerance;
        _isAtRest = false;
    }

    public bool HasReached(float progress) => _progress >= progress - Tolerance;

    public void Advance(float delta)
    {
        if (State is not { } state)
            return;

        float length = LengthOf(state);
        _progress = length > 0 ? _progress + delta * state.Speed / length : 1;

        double from = _announcedUpTo;
        double to = _announcedUpTo = _progress + Tolerance;
        foreach (var clipEvent in state.Events)
        {
            float at = clipEvent.At.IsHit ? HitOf(state) : clipEvent.At.Share;
            double next = Loops ? Math.Max(0, Math.Floor(from - at) + 1) + at : at;
            if (next > from && next <= to && State == state)
                animator.Announce(clipEvent);
        }
    }

    /// <summary>A state that has played out and shows alone is left in peace, so that a screen at rest costs nothing.</summary>
    public void ApplyTracks(float weight, bool isAlone)
    {
        if (State is not { Tracks.Count: > 0 } state || _isAtRest && isAlone)
            return;

        _isAtRest = isAlone && !Loops && HasReached(1);
        float time = PlaceInClip * LengthOf(state);
        foreach (var track in state.Tracks)
            animator.Apply(track, time, weight);
    }

    public void AddSamples(List<ClipSample> samples, float weight, int layer, string? fromBone)
    {
        if (State is null)
            return;

        var (first, second, mix) = ClipsOf(State);
        if (first.Exists() && weight * (1 - mix) > 0)
            samples.Add(new ClipSample(first, PlaceInClip * first.Length, weight * (1 - mix), layer, fromBone));
        if (second.Exists() && weight * mix > 0)
            samples.Add(new ClipSample(second, PlaceInClip * second.Length, weight * mix, layer, fromBone));
    }

    private float HitOf(AnimatorState state)
    {
        var (first, second, mix) = ClipsOf(state);
        return Maths.Lerp(first?.Hit ?? 0, second?.Hit ?? 0, mix);
    }

    private float LengthOf(AnimatorState state)
    {
        if (state.Length is { } given)
            return given;

        var (first, second, mix) = ClipsOf(state);
        float length = Maths.Lerp(first?.Length ?? 0, second?.Length ?? 0, mix);
        if (state.IsGait && first.Exists() && second.Exists())
            return StrideTime(first, second, mix, BlendValue(state)) ?? length;

        foreach (var track in state.Tracks)
            length = MathF.Max(length, track.Keys.Duration);
        return length;
    }

    /// <summary>The seconds in which the mixed stride covers its ground at this speed; none while standing.</summary>
    private static float? StrideTime(AnimationClip first, AnimationClip second, float mix, float speed)
    {
        float stride = Maths.Lerp(first.Speed * first.Length, second.Speed * second.Length, mix);
        return speed > 0 && stride > 0 ? MathF.Max(stride / speed, second.Length / FastestGait) : null;
    }

    /// <summary>A creature that is scaled up takes longer strides.</summary>
    private float BlendValue(AnimatorState state) =>
        animator.Values[state.BlendById] / (state.IsGait ? MathF.Max(animator.Transform.WorldScale.Z, Tolerance) : 1);

    private float PlaceOf(BlendPoint point, AnimatorState state) => state.IsGait ? Find(point.Clip)?.Speed ?? 0 : point.At;

    private (AnimationClip? First, AnimationClip? Second, float Mix) ClipsOf(AnimatorState state)
    {
        if (state is not { BlendBy: not null, Blend: { Count: > 0 } points })
            return (Find(state.Clip), null, 0);

        float value = BlendValue(state);
        int upper = 0;
        while (upper < points.Count - 1 && PlaceOf(points[upper], state) <= value)
            upper++;
        var (below, above) = (points[Math.Max(upper - 1, 0)], points[upper]);
        return (Find(below.Clip), Find(above.Clip), Maths.InverseLerp(PlaceOf(below, state), PlaceOf(above, state), value));
    }

    private AnimationClip? Find(string? clip) => clip is null ? null : animator.Clips?.GetValueOrDefault(clip);
}
