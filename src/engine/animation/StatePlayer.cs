namespace SceneEngine;

/// <summary>
/// One run through a state: how far it has come, the events on the way, and the values and clips at that point.
/// </summary>
internal sealed class StatePlayer(Animator animator)
{
    private const float Tolerance = 1e-5f;

    private double _progress;
    private double _announcedUpTo;
    private bool _isAtRest;

    public AnimatorState? State { get; private set; }

    /// <summary>1 is once through.</summary>
    public float Progress => (float)_progress;

    private float PlaceInClip => (float)(State!.Loop ? _progress % 1 : HasReached(1) ? 1 : _progress);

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
            double next = state.Loop ? Math.Max(0, Math.Floor(from - clipEvent.At) + 1) + clipEvent.At : clipEvent.At;
            if (next > from && next <= to && State == state)
                Announce(clipEvent);
        }
    }

    /// <summary>A state that has played out and shows alone is left in peace, so that a screen at rest costs nothing.</summary>
    public void ApplyTracks(float weight, bool isAlone)
    {
        if (State is not { Tracks.Count: > 0 } state || _isAtRest && isAlone)
            return;

        _isAtRest = isAlone && !state.Loop && HasReached(1);
        float time = PlaceInClip * LengthOf(state);
        foreach (var track in state.Tracks)
            animator.Apply(track, time, weight);
    }

    public void AddSamples(List<ClipSample> samples, float weight, int layer)
    {
        if (State is null)
            return;

        var (first, second, mix) = ClipsOf(State);
        if (first.Exists() && weight * (1 - mix) > 0)
            samples.Add(new ClipSample(first, PlaceInClip * first.Length, weight * (1 - mix), layer));
        if (second.Exists() && weight * mix > 0)
            samples.Add(new ClipSample(second, PlaceInClip * second.Length, weight * mix, layer));
    }

    private void Announce(ClipEvent clipEvent)
    {
        foreach (var receiver in clipEvent.Receivers(animator.GameObject).ToList())
            receiver.Invoke();
    }

    private float LengthOf(AnimatorState state)
    {
        if (state.Length is { } given)
            return given;

        var (first, second, mix) = ClipsOf(state);
        float length = Maths.Lerp(first?.Length ?? 0, second?.Length ?? 0, mix);
        foreach (var track in state.Tracks)
            length = MathF.Max(length, track.Keys.Duration);
        return length;
    }

    private (AnimationClip? First, AnimationClip? Second, float Mix) ClipsOf(AnimatorState state)
    {
        if (state is not { BlendBy: { } parameter, Blend: { Count: > 0 } points })
            return (Find(state.Clip), null, 0);

        float value = animator.Values[Animator.IdOf(parameter)];
        int upper = 0;
        while (upper < points.Count - 1 && points[upper].At <= value)
            upper++;
        var (below, above) = (points[Math.Max(upper - 1, 0)], points[upper]);
        return (Find(below.Clip), Find(above.Clip), Maths.InverseLerp(below.At, above.At, value));
    }

    private AnimationClip? Find(string? clip) => clip is null ? null : animator.Clips?.GetValueOrDefault(clip);
}
