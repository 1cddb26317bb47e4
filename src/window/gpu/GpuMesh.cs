using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// A mesh on the graphics card. Raylib's indices have 16 bits, so each part is cut into as many pieces as that takes.
/// </summary>
/// <param name="isShape">Whether only the place of its corners counts: those of neighbouring faces are then one.</param>
internal sealed unsafe class GpuMesh(bool isShape) : IDisposable
{
    private const int MostVertices = ushort.MaxValue;

    private const uint FirstWeight = 4;

    private static readonly int[] VertexLayout = [3, 3, 3, 4];
    private static readonly int[] WeightsLayout = [4, 4];

    // Scratch space for cutting; only the window's thread uploads.
    private static readonly List<Vertex> Vertices = [];
    private static readonly List<JointWeights> Weights = [];
    private static readonly List<ushort> Indices = [];

    /// <summary>The corners of a shape, by their number in the piece.</summary>
    private static readonly Dictionary<(Vertex, JointWeights), int> Corners = [];

    /// <summary>For each vertex of the mesh its number in the piece, plus one; 0 if it is not there yet.</summary>
    private static int[] _renumbered = [];

    private readonly List<Piece> _pieces = [];
    private int _version = -1;

    /// <summary>Points the bound vertex array at itself and the instances, and draws these.</summary>
    public void Draw(Mesh mesh, int part, InstanceBuffer instances, int first, int count)
    {
        if (_version != mesh.Version)
            Upload(mesh);

        foreach (var piece in _pieces)
        {
            if (piece.Part != part)
                continue;
            Rlgl.EnableVertexBuffer(piece.Vertices);
            Describe(0, VertexLayout, sizeof(Vertex));
            if (piece.Weights != 0)
            {
                Rlgl.EnableVertexBuffer(piece.Weights);
                Describe(FirstWeight, WeightsLayout, sizeof(JointWeights));
            }
            else
            {
                // Those of the mesh before may be gone from the card, and some drivers read what no shader asks for.
                for (uint weight = 0; weight < WeightsLayout.Length; weight++)
                    Rlgl.DisableVertexAttribute(FirstWeight + weight);
            }
            instances.Attach(first);
            Rlgl.EnableVertexBufferElement(piece.Indices);
            Rlgl.DrawVertexArrayElementsInstanced(0, piece.IndexCount, null, count);
        }
    }

    public void Dispose()
    {
        foreach (var piece in _pieces)
        {
            Rlgl.UnloadVertexBuffer(piece.Vertices);
            Rlgl.UnloadVertexBuffer(piece.Weights);
            Rlgl.UnloadVertexBuffer(piece.Indices);
        }
        _pieces.Clear();
    }

    /// <summary>Points a run of shader inputs at the floats of the bound buffer, which lie one after the other.</summary>
    internal static void Describe(uint location, ReadOnlySpan<int> sizes, int stride, int offset = 0, int divisor = 0)
    {
        foreach (int size in sizes)
        {
            Rlgl.SetVertexAttribute(location, size, Rlgl.FLOAT, false, stride, offset);
            Rlgl.SetVertexAttributeDivisor(location, divisor);
            Rlgl.EnableVertexAttribute(location++);
            offset += size * sizeof(float);
        }
    }

    private void Upload(Mesh mesh)
    {
        Dispose();
        _version = mesh.Version;
        if (_renumbered.Length < mesh.Vertices.Length)
            _renumbered = new int[mesh.Vertices.Length];
        for (int part = 0; part < mesh.PartCount; part++)
        {
            int[] triangles = mesh.GetTriangles(part);
            if (triangles.AsSpan().ContainsAnyExceptInRange(0, mesh.Vertices.Length - 1))
            {
                Log.Error($"Mesh '{mesh.Name}' has a triangle with a vertex that is not there.");
                continue;
            }
            for (int i = 0; i < triangles.Length; i++)
            {
                if (i % 3 == 0 && Vertices.Count + 3 > MostVertices)
                    FinishPiece(part, mesh.Vertices.Length);
                Indices.Add(NumberInPiece(mesh, triangles[i]));
            }
            FinishPiece(part, mesh.Vertices.Length);
        }
    }

    private ushort NumberInPiece(Mesh mesh, int vertex)
    {
        if (_renumbered[vertex] == 0)
            _renumbered[vertex] = 1 + Place(mesh, vertex);
        return (ushort)(_renumbered[vertex] - 1);
    }

    private int Place(Mesh mesh, int vertex)
    {
        var corner = new Vertex(
            mesh.Vertices[vertex],
            vertex < mesh.Normals.Length && !isShape ? mesh.Normals[vertex] : Vector3.UnitY,
            vertex < mesh.Uvs.Length ? mesh.Uvs[vertex] : Vector3.UnitZ,
            vertex < mesh.Colors.Length && !isShape ? mesh.Colors[vertex] : Color.White);
        var weights = vertex < mesh.Weights.Length ? mesh.Weights[vertex] : default;
        if (isShape && !Corners.TryAdd((corner, weights), Vertices.Count))
            return Corners[(corner, weights)];

        Vertices.Add(corner);
        if (vertex < mesh.Weights.Length)
            Weights.Add(weights);
        return Vertices.Count - 1;
    }

    private void FinishPiece(int part, int vertexCount)
    {
        if (Indices.Count == 0)
            return;

        uint vertices = Load(Vertices);
        uint weights = Weights.Count > 0 ? Load(Weights) : 0;
        fixed (ushort* data = CollectionsMarshal.AsSpan(Indices))
        {
            uint indices = Rlgl.LoadVertexBufferElement(data, Indices.Count * sizeof(ushort), false);
            _pieces.Add(new Piece(part, vertices, weights, indices, Indices.Count));
        }
        _renumbered.AsSpan(0, vertexCount).Clear();
        Vertices.Clear();
        Weights.Clear();
        Corners.Clear();
        Indices.Clear();
    }

    private static uint Load<T>(List<T> values)
        where T : unmanaged
    {
        fixed (T* data = CollectionsMarshal.AsSpan(values))
            return Rlgl.LoadVertexBuffer(data, values.Count * sizeof(T), false);
    }

    private readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector3 Uv, Color Color);

    private readonly record struct Piece(int Part, uint Vertices, uint Weights, uint Indices, int IndexCount);
}
