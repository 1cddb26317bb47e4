namespace SceneEngine;

/// <summary>The triangles of a mesh, sorted into a tree for rays.</summary>
internal sealed class TriangleTree
{
    /// <summary>Triangles count as this much larger, so that no ray slips through the seam between two of them.</summary>
    private const float Seam = 1e-4f;

    private readonly BoundsTree _tree = new();
    private readonly Vector3[] _vertices;
    private readonly int[] _triangles;

    public TriangleTree(Vector3[] vertices, int[] triangles)
    {
        _vertices = vertices;
        _triangles = triangles;
        var boxes = new Bounds[triangles.Length / 3];
        for (int i = 0; i < boxes.Length; i++)
            boxes[i] = Bounds.Around([Corner(i, 0), Corner(i, 1), Corner(i, 2)]);
        _tree.Build(boxes);
    }

    /// <summary>
    /// Finds the nearest triangle that faces the ray; distances count in lengths of <paramref name="direction"/>.
    /// </summary>
    public SurfaceHit? Cast(Vector3 origin, Vector3 direction, float reach)
    {
        var search = new NearestTriangle(this, origin, direction);
        _tree.Cast(origin, direction, reach, ref search);
        return search.Hit;
    }

    private Vector3 Corner(int triangle, int corner) => _vertices[_triangles[triangle * 3 + corner]];

    private struct NearestTriangle(TriangleTree mesh, Vector3 origin, Vector3 direction) : IRayVisitor
    {
        public SurfaceHit? Hit { get; private set; }

        public float Visit(int item, float reach)
        {
            var corner = mesh.Corner(item, 0);
            var first = mesh.Corner(item, 1) - corner;
            var second = mesh.Corner(item, 2) - corner;
            var normal = Vector3.Cross(first, second);
            float facing = -Vector3.Dot(direction, normal);
            if (facing <= 0)
                return reach;

            var offset = origin - corner;
            var sweep = Vector3.Cross(offset, direction);
            float u = Vector3.Dot(second, sweep) / facing;
            float v = -Vector3.Dot(first, sweep) / facing;
            float distance = Vector3.Dot(offset, normal) / facing;
            if (u < -Seam || v < -Seam || u + v > 1 + Seam || distance < 0 || distance > reach)
                return reach;

            Hit = new SurfaceHit(distance, normal);
            return distance;
        }
    }
}
