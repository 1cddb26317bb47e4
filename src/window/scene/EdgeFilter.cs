using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>
/// Holds the picture of the scene back, and shows it with the steps in its edges blended away: drawn in software, that costs a
/// small part of what samples do.
/// </summary>
internal sealed unsafe class EdgeFilter : IDisposable
{
    private readonly Raylib_cs.Shader _shader = Raylib.LoadShaderFromMemory(EdgeFilterShader.Vertex, EdgeFilterShader.Fragment);
    private readonly uint _noVertices = Rlgl.LoadVertexArray();
    private RenderTexture2D _picture;

    /// <summary>What is drawn from here on goes into the picture.</summary>
    public void Bind()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (_picture.Texture.Width != width || _picture.Texture.Height != height)
        {
            Raylib.UnloadRenderTexture(_picture);
            _picture = Raylib.LoadRenderTexture(width, height);
        }
        FrameBuffer.Bind(_picture.Id, width, height);
    }

    /// <summary>Puts the picture into the window.</summary>
    public void Show()
    {
        FrameBuffer.BindWindow();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableShader(_shader.Id);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(_picture.Texture.Id);
        Rlgl.EnableVertexArray(_noVertices);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
    }

    public void Dispose()
    {
        Raylib.UnloadRenderTexture(_picture);
        Rlgl.UnloadVertexArray(_noVertices);
        Raylib.UnloadShader(_shader);
    }
}
