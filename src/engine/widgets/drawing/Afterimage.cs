namespace SceneEngine;

/// <summary>The last picture of a window that is gone already; it shrinks and fades by itself.</summary>
internal sealed class Afterimage
{
    private const float Seconds = 0.14f;

    private readonly DrawList _picture = new();
    private readonly float _endScale;
    private Glide _progress;

    public Afterimage(DrawList frame, PaintedPart part, float endScale, Transform? home)
    {
        Part = part;
        Home = home;
        _endScale = endScale;
        _progress.Start(1, Seconds, Ease.In);
        foreach (var batch in frame.Batches)
        {
            int start = Math.Max(batch.Start, part.Start);
            int end = Math.Min(batch.Start + batch.Count, part.End);
            if (start < end)
                _picture.Add(batch.Texture, batch.Clip, frame.Vertices[start..end]);
        }
    }

    public PaintedPart Part { get; }

    /// <summary>What it is painted with: the nearest widget around the window that is still there.</summary>
    public Transform? Home { get; }

    /// <summary>False when nothing is left of it.</summary>
    public bool Advance(World world) => _progress.Advance(world) && _progress.IsMoving;

    public void Paint(DrawList list)
    {
        float opacity = 1 - _progress.Value;
        var shrink = Matrix3x2.CreateScale(float.Lerp(1, _endScale, _progress.Value), Part.Center);
        foreach (var batch in _picture.Batches)
        {
            if (batch.Texture is { IsDestroyed: true })
                continue;

            var clip = batch.Clip.Bounding(shrink);
            foreach (var vertex in _picture.Vertices.Slice(batch.Start, batch.Count))
            {
                list.Add(batch.Texture, clip, vertex with
                {
                    Position = Vector2.Transform(vertex.Position, shrink),
                    Color = vertex.Color with { A = vertex.Color.A * opacity },
                });
            }
        }
    }
}

/// <summary>
/// Which vertices a widget and its descendants took up in one edition of the draw list, and around which point.
/// </summary>
internal readonly record struct PaintedPart(int Edition, int Start, int End, Vector2 Center)
{
    public bool Contains(PaintedPart other) => Edition == other.Edition && Start <= other.Start && other.End <= End;
}
