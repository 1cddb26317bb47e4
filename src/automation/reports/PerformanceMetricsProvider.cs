/*
 * Answers requests for metrics by name, with values from a frame counter, the garbage collector,
 * the process, the renderer or a census of objects. Update averages the frame rate over short
 * periods, and GetFps returns the last finished one. GetMetricValue asks Measure, which hands
 * unknown names to a custom profiler, and replaces an empty answer with -1. The object metrics
 * share one census until RefreshAll drops it, so call that before a new set of readings.
 */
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
    /// <summary>
    /// Stays 0 until the first period ends.
    /// </summary>
    private int _fps;
    private ObjectCensus? _census;

    /// <summary>
    /// The first object metric after RefreshAll pays for the whole walk; the next ones reuse it.
    /// </summary>
    private ObjectCensus Census => _census ??= new ObjectCensus(World);

    /// <summary>Objects are counted anew when a metric next asks for them.</summary>
    public void RefreshAll() => _census = null;

    /// <summary>What nobody knows is -1.</summary>
    public string GetMetricValue(string metricType) => Measure(metricType) is { Length: > 0 } value ? value : "-1";

    /// <summary>
    /// Without a profiler the text is empty, which GetMetricValue turns into -1.
    /// </summary>
    public string GetCustomMetricValue(string metric) =>
        CustomFeaturesHelper.Instance.GetProfiler()?.GetMetricValue(metric) ?? "";

    public int GetFps() => _fps;

    /// <summary>Like all sizes, in mebibytes.</summary>
    public float GetMemorySizeForCertainTypeObjects(IEnumerable<EngineObject> objects) =>
        Mebibytes(objects.Sum(ObjectCensus.BytesOf));

    /// <summary>-1 where the driver does not tell.</summary>
    public float GetGraphicsMemorySize() => World.Rendering.GraphicsMemory;

    public float GetSystemMemorySize() => Mebibytes(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes);

    public float GetUsedSceneSize() => Mebibytes(GC.GetTotalMemory(forceFullCollection: false));

    /// <summary>
    /// The committed size is the one recorded at the last garbage collection, so it can lag behind
    /// the present heap.
    /// </summary>
    public float GetSceneHeapSize() => Mebibytes(GC.GetGCMemoryInfo().TotalCommittedBytes);

    /// <summary>
    /// With a working set of 500 MiB, 80 committed to the heap and 60 of those in use, 20 are
    /// unused and the result is 480.
    /// </summary>
    public float GetTotalAllocatedMemory() => Mebibytes(Environment.WorkingSet - UnusedHeap);

    public float GetTotalResurvedMemory() => Mebibytes(Environment.WorkingSet);

    public float GetTotalUnusedResurvedMemory() => Mebibytes(UnusedHeap);

    public float GetUsedHeapSize() => Mebibytes(GC.GetTotalMemory(forceFullCollection: false));

    /// <summary>
    /// Forces a full collection, which takes time and can lower the heap readings taken after it.
    /// </summary>
    public float GetGcTotalMemory() => Mebibytes(GC.GetTotalMemory(forceFullCollection: true));

    public float GetUsedMemorySizeForTextures() => GetMemorySizeForCertainTypeObjects(Census.Those<Texture>());

    public int GetTexturesCount() => Census.Those<Texture>().Count();

    public float GetUsedMemorySizeForMeshes() => GetMemorySizeForCertainTypeObjects(Census.Those<Mesh>());

    public int GetMeshesCount() => Census.Those<Mesh>().Count();

    public float GetUsedMemorySizeForMaterials() => GetMemorySizeForCertainTypeObjects(Census.Those<Material>());

    public int GetMaterialsCount() => Census.Those<Material>().Count();

    public float GetUsedMemorySizeForAnimationClips() => GetMemorySizeForCertainTypeObjects(Census.Those<AnimationClip>());

    public int GetAnimationClipsCount() => Census.Those<AnimationClip>().Count();

    public float GetUsedMemorySizeForAudioClips() => GetMemorySizeForCertainTypeObjects(Census.Those<AudioClip>());

    public int GetAudioClipsCount() => Census.Those<AudioClip>().Count();

    public float GetUsedMemorySizeForTransforms() => GetMemorySizeForCertainTypeObjects(Census.Those<Transform>());

    public int GetTransformsCount() => Census.Those<Transform>().Count();

    /// <summary>
    /// Includes the textures, meshes and other kinds above, so their sizes must not be added to it.
    /// </summary>
    public float GetUsedMemorySizeForAllEngineEngineObjects() => GetMemorySizeForCertainTypeObjects(Census.Those<EngineObject>());

    public int GetAllObjectsCount() => Census.Those<EngineObject>().Count();

    protected override void Update()
    {
        var clock = World.Clock;
        // Rates are averaged, rather than frames divided by time: PictureSeconds of 0.25 and 0.5
        // give rates of 4 and 2, hence 3. A frame without DeltaTime adds no rate and marks the
        // period instead.
        if (clock.DeltaTime > 0)
            _sumOfRates += 1 / clock.PictureSeconds;
        else
            _stoodStill = true;
        _frames++;
        // While DeltaTime is 0 the countdown stands still, so _fps keeps its last value until time
        // moves on.
        _timeLeft -= clock.DeltaTime;
        if (_timeLeft > 0)
            return;

        // _frames is at least 1 here, so the division holds. One marked frame makes the whole
        // period 0; otherwise the fraction is cut off, and 59.9 becomes 59.
        _fps = _stoodStill ? 0 : (int)(_sumOfRates / _frames);
        (_timeLeft, _sumOfRates, _frames, _stoodStill) = (UpdateInterval, 0, 0, false);
    }

    /// <summary>
    /// Names must match in case. A negative graphics size becomes an empty text, so that
    /// GetMetricValue answers -1 and not -1.00.
    /// </summary>
    private string Measure(string name) => name switch
    {
        "FPS" => $"{GetFps()}",
        "GRAPHICS_MEMORY_SIZE" => GetGraphicsMemorySize() is >= 0 and var size ? Text(size) : "",
        "SYSTEM_MEMORY_SIZE" => Text(GetSystemMemorySize()),
        "USED_SCENE_SIZE" => Text(GetUsedSceneSize()),
        "SCENE_HEAP_SIZE" => Text(GetSceneHeapSize()),
        "TOTAL_ALLOCATED_MEMORY" => Text(GetTotalAllocatedMemory()),
        "TOTAL_RESERVED_MEMORY" => Text(GetTotalResurvedMemory()),
        "TOTAL_UNUSED_RESERVED_MEMORY" => Text(GetTotalUnusedResurvedMemory()),
        "USED_HEAP_SIZE" => Text(GetUsedHeapSize()),
        "GC_TOTAL_MEMORY" => Text(GetGcTotalMemory()),
        "USED_SIZE_TEXTURES" => Text(GetUsedMemorySizeForTextures()),
        "TEXTURES_COUNT" => $"{GetTexturesCount()}",
        "USED_SIZE_MESHES" => Text(GetUsedMemorySizeForMeshes()),
        "MESHES_COUNT" => $"{GetMeshesCount()}",
        "USED_SIZE_MATERIALS" => Text(GetUsedMemorySizeForMaterials()),
        "MATERIALS_COUNT" => $"{GetMaterialsCount()}",
        "USED_SIZE_ANIMATIONS" => Text(GetUsedMemorySizeForAnimationClips()),
        "ANIMATION_CLIPS_COUNT" => $"{GetAnimationClipsCount()}",
        "USED_SIZE_AUDIO" => Text(GetUsedMemorySizeForAudioClips()),
        "AUDIO_CLIPS_COUNT" => $"{GetAudioClipsCount()}",
        "USED_SIZE_TRANSFORMS" => Text(GetUsedMemorySizeForTransforms()),
        "TRANSFORMS_COUNT" => $"{GetTransformsCount()}",
        "USED_SIZE_ALL_OBJECTS" => Text(GetUsedMemorySizeForAllEngineEngineObjects()),
        "ALL_OBJECTS_COUNT" => $"{GetAllObjectsCount()}",
        _ => GetCustomMetricValue(name),
    };

    /// <summary>
    /// The committed size dates from the last collection but the used size is current, so the
    /// difference can fall below zero: 40 less 45 counts as 0.
    /// </summary>
    private static long UnusedHeap => Math.Max(0, GC.GetGCMemoryInfo().TotalCommittedBytes - GC.GetTotalMemory(false));

    private static float Mebibytes(long bytes) => (float)(bytes / Mebibyte);

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the machine's settings: 1.5 becomes
    /// 1.50.
    /// </summary>
    private static string Text(float mebibytes) => mebibytes.ToString("0.00", CultureInfo.InvariantCulture);
}
