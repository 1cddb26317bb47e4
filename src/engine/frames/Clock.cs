namespace SceneEngine;

/// <summary>Real time, which never stands still, and engine time, which runs at the time scale.</summary>
public sealed class Clock
{
    /// <summary>The length of one fixed step, in engine seconds.</summary>
    public const float FixedDeltaTime = 0.02f;

    /// <summary>Sums of frame times miss round numbers by this much; a deadline that near counts as reached.</summary>
    internal const double Tolerance = 1e-6;

    private readonly Dictionary<string, float> _factors = [];
    private double _unspentFixedTime;

    /// <summary>The number of the running frame, or of the last one; the first is 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Engine seconds of this frame; may be 0.</summary>
    public float DeltaTime { get; private set; }

    public float RealDeltaTime { get; private set; }

    /// <summary>Real seconds from the picture before the last to the last; a slow window runs several frames for each.</summary>
    public float PictureSeconds { get => field > 0 ? field : RealDeltaTime; internal set; }

    /// <summary>Engine seconds since the start.</summary>
    public float Time => (float)ExactTime;

    public float RealTime => (float)ExactRealTime;

    public double ExactTime { get; private set; }

    public double ExactRealTime { get; private set; }

    /// <summary>The product of all factors. A change shows in the next frame's <see cref="DeltaTime"/>.</summary>
    public float TimeScale { get; private set; } = 1;

    /// <summary>Sets one reason for time to run faster or slower, without touching the others.</summary>
    public void SetFactor(string name, float value)
    {
        if (!float.IsFinite(value) || value < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, $"The time factor '{name}' must be 0 or more.");
        _factors[name] = value;
        Multiply();
    }

    /// <summary>1 for a factor that is not set.</summary>
    public float GetFactor(string name) => _factors.GetValueOrDefault(name, 1);

    public void EndFactor(string name)
    {
        _factors.Remove(name);
        Multiply();
    }

    public void EndAllFactors()
    {
        _factors.Clear();
        Multiply();
    }

    internal void Advance(float realDelta, float longestFrame)
    {
        Frame++;
        RealDeltaTime = realDelta;
        DeltaTime = MathF.Min(realDelta, longestFrame) * TimeScale;
        ExactRealTime += realDelta;
        ExactTime += DeltaTime;
        _unspentFixedTime += DeltaTime;
    }

    internal bool TakeFixedStep()
    {
        if (_unspentFixedTime < FixedDeltaTime - Tolerance)
            return false;
        _unspentFixedTime -= FixedDeltaTime;
        return true;
    }

    private void Multiply()
    {
        TimeScale = 1;
        foreach (float factor in _factors.Values)
            TimeScale *= factor;
    }
}
