/*
 * Draws a DrawList in one pass: it readies the textures, binds shader and vertex array, uploads
 * all vertices, then issues one clipped draw for each batch. Draw relies on Upload running while
 * the vertex array is bound, since Upload describes the vertex layout whenever it makes a new
 * buffer. The buffer is kept between calls and replaced only when a list outgrows it.
 */
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Draws the widgets' list over the window: one upload, then one call for each run of a picture and a clip.</summary>
internal sealed unsafe class WidgetRenderer : IDisposable
{
    private readonly TextureCache _textures;
    private readonly Raylib_cs.Shader _shader = Raylib.LoadShaderFromMemory(WidgetShader.Vertex, WidgetShader.Fragment);
    private readonly uint _vertexArray = Rlgl.LoadVertexArray();
    private readonly int _screenSize;
    private uint _buffer;
    private int _capacity;

    public WidgetRenderer(TextureCache textures)
    {
        _textures = textures;
        _screenSize = Raylib.GetShaderLocation(_shader, "screenSize");
    }

    public void Draw(DrawList list, Vector2 screenSize)
    {
        if (list.Vertices.IsEmpty)
            return;

        // Done before the shader and vertex array are bound, so that state touched while preparing
        // is set afterwards.
        foreach (var batch in list.Batches)
            _textures.Prepare(batch.Texture ?? Texture.White);

        // Changing the blend mode flushes Raylib's own batch, which unbinds everything: so it comes first.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(_shader.Id);
        Rlgl.SetUniform(_screenSize, &screenSize, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.EnableVertexArray(_vertexArray);
        Upload(list.Vertices);

        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableScissorTest();
        foreach (var batch in list.Batches)
        {
            // Both corners are rounded, not the size, so that adjoining clips share an edge: 10.4
            // to 20.6 becomes 10 to 21, 11 wide.
            var min = Vector2.Round(batch.Clip.Min);
            var size = Vector2.Round(batch.Clip.Max) - min;
            Rlgl.Scissor((int)min.X, (int)min.Y, (int)size.X, (int)size.Y);
            Rlgl.EnableTexture(_textures.Get(batch.Texture ?? Texture.White).Id);
            Rlgl.DrawVertexArray(batch.Start, batch.Count);
        }

        // Puts back the alpha blending and culling that later drawing expects.
        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexBuffer(_buffer);
        Rlgl.UnloadVertexArray(_vertexArray);
        Raylib.UnloadShader(_shader);
    }

    private void Upload(ReadOnlySpan<WidgetVertex> vertices)
    {
        if (vertices.Length > _capacity)
        {
            Rlgl.UnloadVertexBuffer(_buffer);
            // Twice the need, so that a slowly growing list seldom reallocates: 300 vertices make
            // room for 600.
            _capacity = vertices.Length * 2;
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(WidgetVertex), true);
            // The counts follow the shader's inputs 0 to 4 and must change with them.
            GpuMesh.Describe(0, [2, 2, 4, 3, 4], sizeof(WidgetVertex));
        }

        fixed (WidgetVertex* data = vertices)
        {
            Rlgl.UpdateVertexBuffer(_buffer, data, vertices.Length * sizeof(WidgetVertex), 0);
        }
    }
}
