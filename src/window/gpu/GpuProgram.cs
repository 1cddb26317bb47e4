/*
 * Compiles one shader text into a program on the graphics card and hands it the values for
 * drawing. The constructor looks up once where each input lives, and keeps only those that the
 * compiled program reads. Use has to come before SetJoints and SetValues, since uniforms go to
 * whichever program is enabled. Slot 0 belongs to the shadow map, and a surface's textures take
 * the slots after it.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>A compiled shader, and the way that values get into it.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    private const int ShadowSlot = 0;

    private static readonly Texture Transparent = new(1, 1);

    private readonly Raylib_cs.Shader _native;
    private readonly Input[] _inputs;
    private readonly ShaderInput[] _layers;
    private readonly Texture[] _layerPictures;
    private readonly int _frame;
    private readonly int _joints;
    private readonly int _box;
    private readonly int _shadowMap;
    private readonly int _stack;

    public GpuProgram(Shader shader, string defines)
    {
        _native = Raylib.LoadShaderFromMemory(Stage("VERTEX"), Stage("FRAGMENT"));
        // Raylib answers a failed compile with its own default shader, so that id counts as a
        // failure too. Dispose relies on this to leave the shared shader loaded.
        IsUsable = _native.Id != 0 && _native.Id != Rlgl.GetShaderIdDefault();
        if (!IsUsable)
            Log.Error($"Shader '{shader.Name}' does not compile; what uses it is not drawn.");

        ReadsFaces = Reads("vertexNormal") || Reads("vertexColor");
        _frame = Locate("frame");
        _joints = Locate("joints");
        _box = Locate("box");
        _shadowMap = Locate("shadowMap");
        _stack = Locate("stack");
        _layers = _stack < 0 ? [] : [.. shader.Layers.Select(name => shader.FindInput(name)!)];
        _layerPictures = new Texture[_layers.Length];
        // An input stays if the program reads either its value or its tiling. The other location
        // may then be -1, which OpenGL ignores when it is set.
        _inputs =
        [
            .. from input in shader.Inputs
               let name = input.Name
               where Locate(name) >= 0 || Locate("tiling" + name) >= 0
               select new Input(input, Locate(name), Locate("tiling" + name), shader.ReadsClear(name), shader.Repeats(name)),
        ];

        bool Reads(string corner) => IsUsable && Raylib.GetShaderLocationAttrib(_native, corner) >= 0;

        // One text holds both stages, told apart by the defined name. The defines must be empty or
        // end in a line break, because #line follows them directly; it makes compile errors count
        // from the first line of the shader's own text.
        string Stage(string name) => $"#version 330\n#define {name}\n{defines}#line 1\n{shader.Text}";
    }

    public bool IsUsable { get; }

    /// <summary>Whether it asks how a mesh's faces look, and not only where they are.</summary>
    public bool ReadsFaces { get; }

    public bool ReadsShadows => _shadowMap >= 0;

    public void Use(in FrameUniforms frame, uint shadowMap)
    {
        Rlgl.EnableShader(_native.Id);
        SetVectors(_frame, MemoryMarshal.Cast<FrameUniforms, Vector4>(new ReadOnlySpan<FrameUniforms>(in frame)));
        Bind(_shadowMap, ShadowSlot, shadowMap);
    }

    /// <summary>
    /// Each matrix goes over as four vectors, so 10 joints fill 40 elements.
    /// </summary>
    public void SetJoints(Matrix4x4[] joints) => SetVectors(_joints, MemoryMarshal.Cast<Matrix4x4, Vector4>(joints));

    public void SetValues(in Surface surface, ShaderValues globals, TextureCache textures)
    {
        if (_box >= 0)
            SetVectors(_box, [new Vector4(surface.Mesh.Bounds.Min, 0), new Vector4(surface.Mesh.Bounds.Max, 0)]);

        // Raised before each texture: with two textures and a stack, they get slots 1, 2 and 3.
        int slot = ShadowSlot;
        foreach (var (declared, location, tilingLocation, readsClear, repeats) in _inputs)
        {
            var value = surface.Material.Find(declared.Name) ?? globals.Find(declared.Name) ?? declared.Default;
            if (declared.Size > 0)
            {
                var vector = value.Vector;
                // The uniform types from Float to Vec4 are numbered in a row, so a size of 3 gives
                // Float + 2, which is Vec3.
                Rlgl.SetUniform(location, &vector, (int)ShaderUniformDataType.Float + declared.Size - 1, 1);
                continue;
            }

            // An upload binds its texture to the active slot, so the slot is chosen before the texture is asked for.
            Rlgl.ActiveTextureSlot(++slot);
            var texture = declared.Name == Material.MainTextureName ? surface.Picture ?? value.Texture : value.Texture;
            bool isTiled = repeats || value.Scale != Vector2.One || value.Offset != Vector2.Zero;
            Bind(location, slot, textures.Get(texture.OrNull() ?? (readsClear ? Transparent : Texture.White), isTiled).Id);
            SetVectors(tilingLocation, [new Vector4(value.Scale, value.Offset.X, value.Offset.Y)]);
        }
        if (_stack < 0)
            return;

        for (int i = 0; i < _layers.Length; i++)
        {
            // Unlike the inputs above, a layer does not fall back on its declared default. White
            // fills the gap, so the later layers keep their places in the stack.
            var value = surface.Material.Find(_layers[i].Name) ?? globals.Find(_layers[i].Name);
            _layerPictures[i] = value?.Texture.OrNull() ?? Texture.White;
        }
        Rlgl.ActiveTextureSlot(++slot);
        Bind(_stack, slot, textures.GetStack(_layerPictures).Id);
    }

    public void Dispose()
    {
        if (IsUsable)
            Raylib.UnloadShader(_native);
    }

    private int Locate(string name) => IsUsable ? Raylib.GetShaderLocation(_native, name) : -1;

    private static void SetVectors(int location, ReadOnlySpan<Vector4> vectors)
    {
        fixed (Vector4* data = vectors)
            Rlgl.SetUniform(location, data, (int)ShaderUniformDataType.Vec4, vectors.Length);
    }

    /// <summary>
    /// A sampler is given the number of its slot, not the id of the texture.
    /// </summary>
    private static void Bind(int location, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
    }

    private readonly record struct Input(ShaderInput Declared, int Location, int TilingLocation, bool ReadsClear, bool Repeats);
}
