/*
 * Gathers the primitives of many glTF nodes into shared vertex lists and one index list per part,
 * which Build copies into a single Mesh. For each primitive, Add asks the materials for a part and
 * a finish, then appends triangles, vertices and, in a file that moves, weights. That order
 * matters: triangles take the vertex count before the primitive as their offset, and weights fill
 * up to the count after it. Joints grows with each Add, so read it once all nodes are in.
 */
using Gltf = SharpGLTF.Schema2;

namespace SceneEngine;

/// <summary>Joins the meshes of a file into one. In a file that moves, a mesh without a skin follows its own node.</summary>
internal sealed class GltfMeshes(GltfMaterials materials, bool moves)
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Vector3> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<JointWeights> _weights = [];
    private readonly List<List<int>> _parts = [];

    public List<Joint> Joints { get; } = [];

    public void Add(Gltf.Node node)
    {
        // The vertices of a skinned mesh stand in the model's space already, wherever its node is.
        var toModel = node.Skin is null ? node.WorldMatrix : Matrix4x4.Identity;
        Matrix4x4.Invert(toModel, out var toNode);
        // Maps a primitive's own joint numbers to places in Joints; a moving mesh without a skin
        // has one entry, its node.
        int[] joints = node.Skin is { } skin ? [.. skin.Joints.Zip(skin.InverseBindMatrices, Number)]
            : moves ? [Number(node, toNode)]
            : [];

        foreach (var primitive in node.Mesh.Primitives)
        {
            var (part, finish) = materials.Place(primitive.Material);
            // A negative determinant means the node's matrix mirrors the mesh, which turns its
            // triangles over, so their winding is swapped back.
            AddTriangles(primitive, part, isMirrored: toModel.GetDeterminant() < 0);
            AddVertices(primitive, finish, toModel, Matrix4x4.Transpose(toNode));
            if (moves)
                AddWeights(primitive, joints);
        }
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh
        {
            Name = name,
            Vertices = [.. _vertices],
            Normals = [.. _normals],
            Uvs = [.. _uvs],
            Colors = [.. _colors],
            Weights = [.. _weights],
        };
        for (int part = 0; part < _parts.Count; part++)
            mesh.SetTriangles(part, [.. _parts[part]]);
        return mesh;
    }

    private int Number(Gltf.Node bone, Matrix4x4 modelToBone)
    {
        var joint = new Joint(GltfSpace.NameOf(bone), GltfSpace.Mirror(modelToBone));
        if (!Joints.Contains(joint))
            Joints.Add(joint);
        return Joints.IndexOf(joint);
    }

    /// <summary>glTF's triangles run counter-clockwise, ours clockwise.</summary>
    private void AddTriangles(Gltf.MeshPrimitive primitive, int part, bool isMirrored)
    {
        // Part numbers must come without gaps: one equal to the count opens a new list, a greater
        // one would fail below.
        if (part == _parts.Count)
            _parts.Add([]);
        // A primitive counts its vertices from 0. With 100 vertices listed, triangle (0, 1, 2)
        // becomes (100, 102, 101), or (100, 101, 102) if mirrored.
        int first = _vertices.Count;
        foreach (var (a, b, c) in primitive.GetTriangleIndices())
            _parts[part].AddRange([first + a, first + (isMirrored ? b : c), first + (isMirrored ? c : b)]);
    }

    private void AddVertices(Gltf.MeshPrimitive primitive, Finish finish, Matrix4x4 toModel, Matrix4x4 normalToModel)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        for (int i = 0; i < positions.Count; i++)
        {
            var uv = uvs?[i] ?? Vector2.Zero;
            var color = colors?[i] ?? Vector4.One;
            _vertices.Add(GltfSpace.Mirror(Vector3.Transform(positions[i], toModel)));
            // The inverse transpose keeps normals perpendicular to the surface under uneven scale,
            // but changes their length.
            _normals.Add(GltfSpace.Mirror(Vector3.TransformNormal(normals?[i] ?? Vector3.UnitY, normalToModel).Normalized));
            // V is flipped, so 0.25 becomes 0.75; the third coordinate carries the finish.
            _uvs.Add(new Vector3(uv.X, 1 - uv.Y, (int)finish));
            _colors.Add(new Color(color.X, color.Y, color.Z, color.W));
        }
    }

    private void AddWeights(Gltf.MeshPrimitive primitive, int[] numbers)
    {
        var joints = primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
        var shares = primitive.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array();
        for (int i = 0; _weights.Count < _vertices.Count; i++)
        {
            var local = joints?[i] ?? Vector4.Zero;
            // Without weights a vertex belongs wholly to the first joint it names.
            var share = shares?[i] ?? Vector4.UnitX;
            _weights.Add(new JointWeights(
                new Vector4(numbers[(int)local.X], numbers[(int)local.Y], numbers[(int)local.Z], numbers[(int)local.W]),
                share / Vector4.Sum(share)));
        }
    }
}
