namespace SceneEngine;

/// <summary>Triangles with their vertices, in one or more parts that each get a material of their own.</summary>
/// <remarks>
/// A triangle faces whoever sees its corners clockwise. The arrays are the mesh's own:
/// after changing one in place, assign it again so that the window and the colliders notice.
/// </remarks>
public sealed class Mesh : Asset
{
    private readonly List<int[]> _parts = [];
    private Bounds? _bounds;
    private TriangleTree? _triangleTree;

    public Vector3[] Vertices
    {
        get;
        set
        {
            field = value;
            _bounds = null;
            ShapeChanged();
        }
    } = [];

    /// <summary>One for each vertex, or empty: then all point up.</summary>
    public Vector3[] Normals { get; set => Change(ref field, value); } = [];

    /// <summary>Texture coordinates, with a third number for the shader's own use; one for each vertex, or empty.</summary>
    public Vector3[] Uvs { get; set => Change(ref field, value); } = [];

    /// <summary>One for each vertex, or empty: then all are white.</summary>
    public Color[] Colors { get; set => Change(ref field, value); } = [];

    /// <summary>One for each vertex of a mesh that bones move, else empty.</summary>
    public JointWeights[] Weights { get; set => Change(ref field, value); } = [];

    /// <summary>Three vertex numbers for each triangle, over all parts; assigning leaves one part.</summary>
    public int[] Triangles
    {
        get => _parts.Count == 1 ? _parts[0] : [.. _parts.SelectMany(part => part)];
        set
        {
            _parts.Clear();
            SetTriangles(0, value);
        }
    }

    public int PartCount => _parts.Count;

    public Bounds Bounds => _bounds ??= Bounds.Around(Vertices);

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    /// <summary>Made on demand and kept until vertices or triangles change.</summary>
    internal TriangleTree TriangleTree => _triangleTree ??= new TriangleTree(Vertices, Triangles);

    /// <summary>Raised when vertices or triangles change.</summary>
    internal event Action? Reshaped;

    public int[] GetTriangles(int part) => _parts[part];

    public void SetTriangles(int part, int[] triangles)
    {
        if (triangles.Length % 3 != 0)
            throw new ArgumentException($"Mesh '{Name}': {triangles.Length} indices make no whole triangles.");

        while (_parts.Count <= part)
            _parts.Add([]);
        _parts[part] = triangles;
        ShapeChanged();
    }

    public void Clear()
    {
        _parts.Clear();
        Vertices = [];
        Normals = [];
        Uvs = [];
        Colors = [];
        Weights = [];
    }

    /// <summary>Gives each vertex the mean direction of the triangles that use it.</summary>
    public void RecalculateNormals()
    {
        var normals = new Vector3[Vertices.Length];
        int[] triangles = Triangles;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            var face = UnitOrZero(Vector3.Cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]));
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }
        Normals = Array.ConvertAll(normals, UnitOrZero);
    }

    private static Vector3 UnitOrZero(Vector3 vector) => vector.LengthSquared() > 0 ? Vector3.Normalize(vector) : Vector3.Zero;

    private void Change<T>(ref T[] channel, T[] value)
    {
        channel = value;
        Version++;
    }

    private void ShapeChanged()
    {
        _triangleTree = null;
        Version++;
        Reshaped?.Invoke();
    }
}

/// <summary>The four joints that move a vertex, and the share of each.</summary>
public readonly record struct JointWeights(Vector4 Joints, Vector4 Shares)
{
    public Matrix4x4 Blend(ReadOnlySpan<Matrix4x4> joints) =>
        joints[(int)Joints.X] * Shares.X + joints[(int)Joints.Y] * Shares.Y
        + joints[(int)Joints.Z] * Shares.Z + joints[(int)Joints.W] * Shares.W;
}
