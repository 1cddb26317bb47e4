using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Sends a render list to the graphics card, and leaves the card as Raylib's flat drawing expects it.</summary>
internal sealed class BatchPainter(Rendering rendering, TextureCache textures) : IDisposable
{
    private const int CullFront = 0;
    private const int CullBack = 1;

    /// <summary>
    /// A driver that draws in software shapes the triangles on our thread, and paints them on others once it is told to. With
    /// this many they have enough to do while we hand over the next.
    /// </summary>
    private const int TrianglesAtOnce = 8000;

    private readonly NativeCache<Mesh, GpuMesh> _meshes = new(_ => new GpuMesh(isShape: false));
    private readonly NativeCache<Mesh, GpuMesh> _shapes = new(_ => new GpuMesh(isShape: true));
    private readonly NativeCache<Shader, GpuShader> _shaders = new(shader => new GpuShader(shader));
    private readonly InstanceBuffer _instances = new();

    /// <summary>
    /// One for all meshes. Had each its own, a driver that draws in software would read it in another way once it has changed
    /// some times, and compile every shader twice.
    /// </summary>
    private readonly uint _vertexArray = Rlgl.LoadVertexArray();

    public int ResourceCount => _meshes.Count + _shapes.Count + _shaders.Count;

    public bool ReadsShadows(RenderList list)
    {
        foreach (ref readonly var batch in list.Batches)
        {
            if (ProgramOf(batch).ReadsShadows)
                return true;
        }
        return false;
    }

    public void Paint(RenderList list, in FrameUniforms frame, uint shadowMap)
    {
        if (list.Batches.IsEmpty)
            return;

        // What follows reads the shadow map.
        if (shadowMap != 0)
            SoftwareDriver.StartPainting();
        _instances.Upload(list.Instances);
        GpuProgram? current = null;
        var (lit, lamps) = (frame, 0);
        int waiting = 0;
        foreach (ref readonly var batch in list.Batches)
        {
            var program = ProgramOf(batch);
            if (!program.IsUsable)
                continue;
            if (program != current || batch.Lamps != lamps)
            {
                (current, lamps) = (program, batch.Lamps);
                lit.SetLamps(list.Lamps.Among(lamps));
                SetState(batch.Shader);
                program.Use(lit, shadowMap);
            }
            Paint(batch, program);

            int triangles = batch.Surface.Mesh.GetTriangles(batch.Surface.Part).Length / 3 * batch.Count;
            rendering.Meter?.CountDrawCall(triangles);
            waiting += triangles;
            if (waiting < TrianglesAtOnce)
                continue;
            SoftwareDriver.StartPainting();
            waiting = 0;
        }
        RestoreState();
    }

    public void ReleaseUnused()
    {
        _meshes.ReleaseUnused();
        _shapes.ReleaseUnused();
        _shaders.ReleaseUnused();
    }

    public void Dispose()
    {
        _meshes.Dispose();
        _shapes.Dispose();
        _shaders.Dispose();
        _instances.Dispose();
        Rlgl.UnloadVertexArray(_vertexArray);
    }

    private GpuProgram ProgramOf(in Batch batch) =>
        _shaders[batch.Shader].GetProgram(batch.Shader, batch.Surface.Joints is not null, batch.Lamps != 0);

    private void Paint(in Batch batch, GpuProgram program)
    {
        var surface = batch.Surface;
        program.SetValues(surface, rendering.Globals, textures);
        if (surface.Joints is { } joints)
            program.SetJoints(joints);

        // The world is left-handed and its triangles face whoever sees them clockwise: what the card calls their back.
        Rlgl.SetCullFace(batch.IsMirrored ? CullBack : CullFront);
        Rlgl.EnableVertexArray(_vertexArray);
        var mesh = (program.ReadsFaces ? _meshes : _shapes)[surface.Mesh];
        mesh.Draw(surface.Mesh, surface.Part, _instances, batch.First, batch.Count);
    }

    private static void SetState(Shader shader)
    {
        bool isOpaque = shader.Blending == Blending.Opaque;
        Switch(!shader.IsTwoSided, Rlgl.EnableBackfaceCulling, Rlgl.DisableBackfaceCulling);
        Switch(shader.TestsDepth, Rlgl.EnableDepthTest, Rlgl.DisableDepthTest);
        Switch(isOpaque, Rlgl.EnableDepthMask, Rlgl.DisableDepthMask);
        Switch(!isOpaque, Rlgl.EnableColorBlend, Rlgl.DisableColorBlend);
        if (isOpaque)
            return;

        // Alpha is summed on its own, so that a picture with a clear background can be laid over others later.
        int behind = shader.Blending == Blending.Additive ? Rlgl.ONE : Rlgl.ONE_MINUS_SRC_ALPHA;
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, behind, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    private static void Switch(bool isOn, Action enable, Action disable) => (isOn ? enable : disable)();

    private static void RestoreState()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableColorBlend();
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullBack);
    }
}
