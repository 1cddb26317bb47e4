/*
 * Redraws a jagged line between a randomly drawn start and end each time TimeBetweenFlashes has
 * passed. Update calls Flash, which fills the array of points made in Started and hands it to the
 * line renderer.
 */
namespace ORV.StoryStage;

/// <summary>A bolt that jumps between fixed points, drawn by the line renderer on its object.</summary>
public class FixPointLightning : Component
{
    public float TimeBetweenFlashes;
    /// <summary>
    /// Sizes the array once in Started, so it must not grow afterwards.
    /// </summary>
    public int LightingSegments;
    public Vector3 MinSegmentOffset;
    public Vector3 MaxSegmentOffset;
    public List<Transform> StartLightining = [];
    public List<Transform> EndLightning = [];

    private LineRenderer _lineRenderer = null!;
    private Vector3[] _segmentPositions = [];
    private float _lastFlash;

    public void Flash()
    {
        // Start and end are drawn independently, and both lists need at least one entry.
        var start = StartLightining[RandomStream.Shared.Range(0, StartLightining.Count)];
        var end = EndLightning[RandomStream.Shared.Range(0, EndLightning.Count)];
        RandomizePos(start.Position, end.Position);
        UpdateLineRenderer();
        _lastFlash = World.Clock.Time;
    }

    /// <summary>The last segment is twice as long as the others.</summary>
    public void RandomizePos(Vector3 start, Vector3 end)
    {
        var random = RandomStream.Shared;
        var (min, max) = (MinSegmentOffset, MaxSegmentOffset);
        // With 4 segments the step is a fifth of the way. Points 1 to 3 stand near 1/5, 2/5 and
        // 3/5, and the last jumps to the end.
        var step = (end - start) / (LightingSegments + 1);
        _segmentPositions[0] = start;
        for (int i = 1; i < LightingSegments; i++)
        {
            _segmentPositions[i] = start + step * i
                + new Vector3(random.Range(min.X, max.X), random.Range(min.Y, max.Y), random.Range(min.Z, max.Z));
        }
        _segmentPositions[^1] = end;
    }

    public void UpdateLineRenderer()
    {
        _lineRenderer.Points.Clear();
        _lineRenderer.Points.AddRange(_segmentPositions);
    }

    protected override void Started()
    {
        _lineRenderer = RequireComponent<LineRenderer>();
        // One point more than segments. At zero or below there are still two, which make a
        // straight line.
        _segmentPositions = new Vector3[Math.Max(LightingSegments, 1) + 1];
        UpdateLineRenderer();
    }

    protected override void Update()
    {
        if (World.Clock.Time >= _lastFlash + TimeBetweenFlashes)
            Flash();
    }
}
