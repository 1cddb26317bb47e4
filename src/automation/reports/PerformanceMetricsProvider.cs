using System.Globalization;

namespace UIAutomation.Engine3d;

/// <summary>Measures the frame rate all the time, and memory when it is asked to.</summary>
public sealed class PerformanceMetricsProvider : Component
{
    private const float UpdateInterval = 0.5f;
    private const double Mebibyte = 1 << 20;

    private float _timeLeft = UpdateInterval;
    private float _sumOfRates;
    private int _frames;
    private bool _stoodStill;

    public int Fps { get; private set; }

    /// <summary>As in "FPS=60;MESHES_COUNT=12;". What nobody knows is -1.</summary>
    /// <exception cref="FormatException">A name is given twice.</exception>
    public string GetPerfMetricsList(string[] metrics)
    {
        if (metrics.Distinct().Count() < metrics.Length)
            throw new FormatException($"[{string.Join(',', metrics)}] names a metric twice.");

        var census = new ObjectCensus(World);
        string ValueOf(string name) => Measure(name, census) is { Length: > 0 } value ? value : "-1";
        return string.Concat(metrics.Select(name => $"{name}={ValueOf(name)};"));
    }

    protected override void Update()
    {
        var clock = World.Clock;
        if (clock.DeltaTime > 0)
            _sumOfRates += 1 / clock.PictureSeconds;
        else
            _stoodStill = true;
        _frames++;
        _timeLeft -= clock.DeltaTime;
        if (_timeLeft > 0)
            return;

        Fps = _stoodStill ? 0 : (int)(_sumOfRates / _frames);
        (_timeLeft, _sumOfRates, _frames, _stoodStill) = (UpdateInterval, 0, 0, false);
    }

    /// <summary>The size of graphics memory is not among these: the window has no way to ask for it.</summary>
    private string? Measure(string name, ObjectCensus census) => name switch
    {
        "FPS" => $"{Fps}",
        "SYSTEM_MEMORY_SIZE" => Mebibytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes),
        "USED_SCENE_SIZE" or "USED_HEAP_SIZE" => Mebibytes(GC.GetTotalMemory(forceFullCollection: false)),
        "SCENE_HEAP_SIZE" => Mebibytes(GC.GetGCMemoryInfo().TotalCommittedBytes),
        "TOTAL_ALLOCATED_MEMORY" => Mebibytes(Environment.WorkingSet - UnusedHeap),
        "TOTAL_RESERVED_MEMORY" => Mebibytes(Environment.WorkingSet),
        "TOTAL_UNUSED_RESERVED_MEMORY" => Mebibytes(UnusedHeap),
        "GC_TOTAL_MEMORY" => Mebibytes(GC.GetTotalMemory(forceFullCollection: true)),
        "USED_SIZE_TEXTURES" => Mebibytes(census.Bytes<Texture>()),
        "TEXTURES_COUNT" => $"{census.Count<Texture>()}",
        "USED_SIZE_MESHES" => Mebibytes(census.Bytes<Mesh>()),
        "MESHES_COUNT" => $"{census.Count<Mesh>()}",
        "USED_SIZE_MATERIALS" => Mebibytes(census.Bytes<Material>()),
        "MATERIALS_COUNT" => $"{census.Count<Material>()}",
        "USED_SIZE_ANIMATIONS" => Mebibytes(census.Bytes<AnimationClip>()),
        "ANIMATION_CLIPS_COUNT" => $"{census.Count<AnimationClip>()}",
        "USED_SIZE_AUDIO" => Mebibytes(census.Bytes<AudioClip>()),
        "AUDIO_CLIPS_COUNT" => $"{census.Count<AudioClip>()}",
        "USED_SIZE_TRANSFORMS" => Mebibytes(census.Bytes<Transform>()),
        "TRANSFORMS_COUNT" => $"{census.Count<Transform>()}",
        "USED_SIZE_ALL_OBJECTS" => Mebibytes(census.Bytes<EngineObject>()),
        "ALL_OBJECTS_COUNT" => $"{census.Count<EngineObject>()}",
        _ => CustomFeaturesHelper.Instance.Profiler?.GetMetricValue(name),
    };

    private static long UnusedHeap => Math.Max(0, GC.GetGCMemoryInfo().TotalCommittedBytes - GC.GetTotalMemory(false));

    private static string Mebibytes(long bytes) => (bytes / Mebibyte).ToString("0.00", CultureInfo.InvariantCulture);
}
