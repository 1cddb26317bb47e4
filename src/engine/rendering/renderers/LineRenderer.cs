/*
 * Keeps one mesh with two vertices per point and lays it out anew in world space on each draw, so
 * that it faces the view of that render list. The mesh is rebuilt only when the number of points
 * changes; otherwise its arrays are overwritten.
 */
using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>Shows a band through a row of points that always turns its face to the camera.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly Mesh _band = new();

    public List<Vector3> Points { get; set; } = [];

    /// <summary>Otherwise the points are local to the object.</summary>
    public bool UsesWorldSpace { get; set; } = true;

    public float StartWidth { get; set; } = 0.1f;

    public float EndWidth { get; set; } = 0.1f;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    public override Bounds Bounds
    {
        get
        {
            // Growing the size by the larger width adds half of it on each side, as far as an edge
            // can stand from its point.
            var box = Bounds.Around(CollectionsMarshal.AsSpan(Points)).Transformed(ToWorld);
            return new Bounds(box.Center, box.Size + new Vector3(MathF.Max(StartWidth, EndWidth)));
        }
    }

    private Matrix4x4 ToWorld => UsesWorldSpace ? Matrix4x4.Identity : Transform.LocalToWorld;

    internal override void Draw(RenderList list)
    {
        if (Points.Count < 2)
            return;

        if (_band.Vertices.Length != Points.Count * 2)
            Resize();
        Lay(list.Facing);
        // The vertices are already in world space, so the instance must not transform them again.
        list.Add(new Surface(_band, 0, GetMaterial(0)), new Instance(Matrix4x4.Identity, Color.White));
    }

    private void Resize()
    {
        // One row of cells gives two rows of vertices: with 3 points, 0 to 2 form one edge and 3
        // to 5 the other. Positions stay zero until Lay fills them.
        var grid = Primitives.Grid(Points.Count - 1, 1, _ => Vector3.Zero);
        _band.Vertices = grid.Vertices;
        _band.Uvs = grid.Uvs;
        _band.Triangles = grid.Triangles;
        _band.Colors = new Color[grid.Vertices.Length];
    }

    private void Lay(Quaternion facing)
    {
        var (vertices, colors) = (_band.Vertices, _band.Colors);
        var toWorld = ToWorld;
        var forward = Vector3.Transform(Vector3.UnitZ, facing);
        int last = Points.Count - 1;
        for (int i = 0; i <= last; i++)
        {
            // Draw has turned away fewer than two points, so last is at least 1.
            float along = (float)i / last;
            // The course runs between both neighbours; at the ends, the point itself replaces the
            // missing one.
            var course = Vector3.TransformNormal(Points[Math.Min(i + 1, last)] - Points[Math.Max(i - 1, 0)], toWorld);
            var side = Vector3.Cross(forward, course);
            // A width of 0.1 makes side 0.05 long. The floor avoids dividing by zero where the
            // course is zero or runs along the view; the band then shrinks to nothing there.
            side *= float.Lerp(StartWidth, EndWidth, along) / 2 / MathF.Max(side.Length(), 1e-6f);

            var point = Vector3.Transform(Points[i], toWorld);
            vertices[i] = point - side;
            vertices[i + Points.Count] = point + side;
            colors[i] = colors[i + Points.Count] = Color.Lerp(StartColor, EndColor, along);
        }
        (_band.Vertices, _band.Colors) = (vertices, colors);
    }
}
