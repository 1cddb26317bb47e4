using System.Diagnostics;

namespace SceneEngine;

/// <summary>What the time of a frame is spent on.</summary>
public enum FramePart
{
    Update,
    Layout,
    Drawing,
}

/// <summary>Where the time of one picture and of the frames before it went; all times in milliseconds.</summary>
/// <param name="Garbage">How long the runtime held the game up to free memory.</param>
/// <param name="Dearest">Who took the longest at a stretch.</param>
public readonly record struct FrameCost(
    float Update, float Layout, float Drawing, float Garbage, long AllocatedBytes, int DrawCalls, int Triangles, object Dearest)
{
    public float All => Update + Layout + Drawing;
}

/// <summary>Measures a world's frames. It is a stopwatch: each lap is charged to whoever has just run.</summary>
public sealed class FrameMeter
{
    private readonly float[] _parts = new float[3];
    private long _lastLap = Stopwatch.GetTimestamp();
    private long _allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
    private TimeSpan _pausedBefore = GC.GetTotalPauseDuration();
    private int _drawCalls;
    private int _triangles;
    private object _dearest = "";
    private float _longestLap;

    /// <summary>A picture is done, with all frames that belong to it.</summary>
    public event Action<FrameCost>? Measured;

    internal void Lap(object who, FramePart part = FramePart.Update)
    {
        long now = Stopwatch.GetTimestamp();
        float took = (float)Stopwatch.GetElapsedTime(_lastLap, now).TotalMilliseconds;
        _lastLap = now;
        _parts[(int)part] += took;
        if (took > _longestLap)
            (_dearest, _longestLap) = (who, took);
    }

    internal void CountDrawCall(int triangles)
    {
        _drawCalls++;
        _triangles += triangles;
    }

    /// <summary>What has passed since the last lap was spent on waiting.</summary>
    internal void BeginPicture() => _lastLap = Stopwatch.GetTimestamp();

    internal void EndPicture()
    {
        var (allocated, paused) = (GC.GetAllocatedBytesForCurrentThread(), GC.GetTotalPauseDuration());
        Measured?.Invoke(new FrameCost(
            _parts[0], _parts[1], _parts[2], (float)(paused - _pausedBefore).TotalMilliseconds, allocated - _allocatedBefore,
            _drawCalls, _triangles, _dearest));

        Array.Clear(_parts);
        (_allocatedBefore, _pausedBefore) = (GC.GetAllocatedBytesForCurrentThread(), paused);
        (_drawCalls, _triangles, _dearest, _longestLap) = (0, 0, "", 0);
    }
}
