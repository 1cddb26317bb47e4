/*
 * Turns a render list into ready calls once, and replays them at each Draw. The constructor
 * compiles each shader once, fills a material for each batch and uploads a mesh for each tint in
 * it. Frame uniforms are written when a shader is compiled, so a pass keeps showing the moment it
 * was built for. Building and drawing both need the open window.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using SceneEngine.Window;
using Material = Raylib_cs.Material;
using Mesh = Raylib_cs.Mesh;
using Shader = Raylib_cs.Shader;

namespace Bench;

/// <summary>A render list as calls of DrawMeshInstanced, with the game's shaders wired to Raylib's vertex layout.</summary>
internal sealed unsafe class PlainPass
{
    private const int CullFront = 0;
    private const int CullBack = 1;

    private readonly Dictionary<SceneEngine.Shader, Shader> _shaders = [];
    private readonly List<Call> _calls = [];

    public PlainPass(RenderList list, FrameUniforms frame, TextureCache textures, Texture2D shadowMap)
    {
        foreach (var batch in list.Batches)
        {
            // Whether there are lamps is the same for the whole list, so the engine's shader alone
            // is enough of a key.
            if (!_shaders.TryGetValue(batch.Shader, out var shader))
                _shaders[batch.Shader] = shader = Compile(batch.Shader, frame, list.Lamps.Count > 0);

            var material = Raylib.LoadMaterialDefault();
            material.Shader = shader;
            bool isOpaque = batch.Shader.Blending == Blending.Opaque;
            var numbers = Fill(material, batch, textures, shadowMap);

            // Raylib has no tint for an instance, so the few tinted ones get a mesh each.
            foreach (var tinted in list.Instances.Slice(batch.First, batch.Count).ToArray().GroupBy(instance => instance.Tint))
            {
                // System.Numerics keeps the translation in the last row, Raylib in the last
                // column, so each matrix is transposed.
                Matrix4x4[] places = [.. tinted.Select(instance => Matrix4x4.Transpose(instance.ToWorld))];
                _calls.Add(new Call(Upload(batch.Surface, tinted.Key), material, numbers, places, isOpaque));
            }
        }
    }

    public void Draw()
    {
        Rlgl.EnableDepthTest();
        // The triangles to be seen are those that OpenGL takes for back faces here, so the front
        // ones are culled. The end of the method sets back culling again for whatever is drawn
        // next.
        Rlgl.SetCullFace(CullFront);
        foreach (var (mesh, material, numbers, places, isOpaque) in _calls)
        {
            (isOpaque ? (Action)Rlgl.DisableColorBlend : Rlgl.EnableColorBlend)();
            // Calls that share a shader share its uniforms, so each must set its own. The types
            // follow one another: size 1 gives Float, size 3 gives Float + 2, which is Vec3.
            foreach (var (location, size, value) in numbers)
                Raylib.SetShaderValue(material.Shader, location, value, ShaderUniformDataType.Float + size - 1);
            Raylib.DrawMeshInstanced(mesh, material, places, places.Length);
        }
        Rlgl.SetCullFace(CullBack);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
    }

    /// <summary>
    /// Compiles one source text twice, with VERTEX or FRAGMENT defined. The replacements match
    /// exact text: if a declaration in the source is worded or spaced otherwise, it keeps its old
    /// location and no error tells of it. The tint becomes a constant white because Upload has put
    /// it into the vertex colours.
    /// </summary>
    private static Shader Compile(SceneEngine.Shader source, FrameUniforms frame, bool hasLamps)
    {
        // Raylib keeps normals at 2 and texture coordinates at 1; its four-number tangents at 4 carry ours of three.
        string text = source.Text
            .Replace("location = 1) in vec3 vertexNormal", "location = 2) in vec3 vertexNormal")
            .Replace("location = 2) in vec3 vertexUv", "location = 4) in vec3 vertexUv")
            .Replace("layout(location = 10) in vec4 instanceTint", "const vec4 instanceTint = vec4(1)");
        // GLSL wants the version first, so the defines follow it.
        string head = hasLamps ? "#version 330\n#define LAMPS\n" : "#version 330\n";
        var shader = Raylib.LoadShaderFromMemory($"{head}#define VERTEX\n{text}", $"{head}#define FRAGMENT\n{text}");
        // DrawMeshInstanced feeds the matrices of the instances to the attribute it finds in this
        // slot.
        shader.Locs[(int)ShaderLocationIndex.MatrixModel] = Raylib.GetShaderLocationAttrib(shader, "instanceMatrix");
        // The struct goes up as an array of four-number vectors, so its size must be a multiple of
        // 16 bytes: 160 bytes make 10 vectors.
        int vectors = sizeof(FrameUniforms) / sizeof(Vector4);
        Raylib.SetShaderValueV(shader, Raylib.GetShaderLocation(shader, "frame"), &frame, ShaderUniformDataType.Vec4, vectors);
        return shader;
    }

    /// <summary>Puts the textures into the material's maps, and returns the numbers that must be set before each call.</summary>
    private static List<Number> Fill(Material material, Batch batch, TextureCache textures, Texture2D shadowMap)
    {
        var numbers = new List<Number>();
        int maps = 0;
        Map("shadowMap", shadowMap);
        // Inputs that the compiled shader does not use have location -1 and are left out.
        foreach (var input in batch.Shader.Inputs.Where(input => Locate(input.Name) >= 0))
        {
            var value = batch.Surface.Material.Find(input.Name) ?? input.Default;
            if (input.Size == 0)
                Map(input.Name, textures.Get(value.Texture ?? Texture.White, batch.Shader.Repeats(input.Name)));
            // Size 0 marks a texture, whose number is its tiling; other inputs pass on their own
            // value.
            numbers.Add(input.Size == 0
                ? new Number(Locate("tiling" + input.Name), 4, new Vector4(1, 1, 0, 0))
                : new Number(Locate(input.Name), input.Size, value.Vector));
        }
        if (batch.Shader.Layers.Count > 0)
        {
            // A missing layer becomes white instead of being dropped, so the later ones keep their
            // places in the stack.
            var layers = batch.Shader.Layers.Select(name => batch.Surface.Material.Find(name)?.Texture ?? Texture.White);
            Map("stack", textures.GetStack([.. layers]));
        }
        return numbers;

        int Locate(string name) => Raylib.GetShaderLocation(material.Shader, name);

        void Map(string name, Texture2D texture)
        {
            // Raylib binds map n to the sampler whose location stands at MapAlbedo + n, so both
            // lines must use the same n: the shadow map takes 0, the first texture 1. Locs and
            // Maps are pointers, so the writes reach the caller's material although it was passed
            // by value.
            material.Shader.Locs[(int)ShaderLocationIndex.MapAlbedo + maps] = Locate(name);
            material.Maps[maps++].Texture = texture;
        }
    }

    /// <summary>
    /// Bakes the pose of the joints and the tint into the vertices, so the mesh fits only this
    /// moment and this tint. Texture coordinates travel as tangents, to match Compile. Indices have
    /// 16 bits, which allows for 65,536 vertices at most.
    /// </summary>
    private static Mesh Upload(Surface surface, SceneEngine.Color tint)
    {
        var source = surface.Mesh;
        int[] triangles = source.GetTriangles(surface.Part);
        var each = Enumerable.Range(0, source.Vertices.Length);
        var mesh = new Mesh
        {
            VertexCount = source.Vertices.Length,
            TriangleCount = triangles.Length / 3,
            Vertices = (float*)Keep(each.Select(i => Vector3.Transform(source.Vertices[i], Skin(i)))),
            Normals = (float*)Keep(each.Select(i => Vector3.TransformNormal(Normal(i), Skin(i)))),
            Tangents = (float*)Keep(each.Select(i => source.Uvs.ElementAtOrDefault(i).AsVector4())),
            Colors = (byte*)Keep(each.Select(i => (Color32)(source.Colors.Length > 0 ? source.Colors[i] * tint : tint))),
            Indices = Keep(triangles.Select(index => (ushort)index)),
        };
        Raylib.UploadMesh(ref mesh, false);
        return mesh;

        // Meshes without normals are lit as if they faced up.
        Vector3 Normal(int vertex) => source.Normals.Length > 0 ? source.Normals[vertex] : Vector3.Up;

        Matrix4x4 Skin(int vertex) => surface.Joints is { } joints ? source.Weights[vertex].Blend(joints) : Matrix4x4.Identity;
    }

    /// <summary>
    /// Copies the values into native memory, which the garbage collector neither moves nor frees,
    /// so the pointers stay good after the method returns.
    /// </summary>
    private static T* Keep<T>(IEnumerable<T> values) where T : unmanaged
    {
        T[] array = [.. values];
        var kept = (T*)NativeMemory.Alloc((nuint)array.Length, (nuint)sizeof(T));
        array.CopyTo(new Span<T>(kept, array.Length));
        return kept;
    }

    private sealed record Number(int Location, int Size, Vector4 Value);

    private sealed record Call(Mesh Mesh, Material Material, List<Number> Numbers, Matrix4x4[] Places, bool IsOpaque);
}
