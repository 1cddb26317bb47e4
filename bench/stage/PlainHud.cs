/*
 * Copies the world's widgets once as loose triangles and draws the same ones at each call of Draw.
 * The constructor asks for the draw list, looks up a texture for each batch and loads a shader for
 * each letter edge, so the window must be open by then. Later changes to the widgets do not show.
 */
using Raylib_cs;
using SceneEngine.Window;

namespace Bench;

/// <summary>The widgets' triangles, laid out once and sent through Raylib's own batch.</summary>
internal sealed class PlainHud
{
    /// <summary>
    /// The red channel less the edge is 0 on a letter's outline, which gives half the alpha.
    /// Dividing by fwidth makes the ramp about a pixel wide, and the max keeps flat areas from
    /// dividing by zero.
    /// </summary>
    private const string LetterShader = """
        #version 330
        in vec2 fragTexCoord;
        in vec4 fragColor;
        uniform sampler2D texture0;
        uniform float edge;
        out vec4 result;

        void main()
        {
            float inside = texture(texture0, fragTexCoord).r - edge;
            result = vec4(fragColor.rgb, fragColor.a * clamp(inside / max(fwidth(inside), 1e-5) + 0.5, 0.0, 1.0));
        }
        """;

    private readonly Dictionary<float, Raylib_cs.Shader> _letterShaders = [];
    private readonly List<(uint Texture, WidgetVertex[] Corners)> _triangles = [];
    private readonly float _height;

    public PlainHud(World world, TextureCache textures)
    {
        _height = world.ScreenSize.Y;
        var list = world.Widgets.Draw();
        foreach (var batch in list.Batches)
        {
            uint texture = textures.Get(batch.Texture ?? Texture.White).Id;
            var vertices = list.Vertices.Slice(batch.Start, batch.Count).ToArray();
            _triangles.AddRange(vertices.Chunk(3).Select(corners => (texture, corners)));
        }
        // The edge is a uniform set once at loading, hence a shader for each distinct value.
        // Triangles with edge 0 get none and are drawn with Raylib's default.
        foreach (float edge in _triangles.Select(triangle => triangle.Corners[0].Edge).Where(edge => edge > 0).Distinct())
        {
            var shader = _letterShaders[edge] = Raylib.LoadShaderFromMemory(null, LetterShader);
            Raylib.SetShaderValue(shader, Raylib.GetShaderLocation(shader, "edge"), edge, ShaderUniformDataType.Float);
        }
    }

    public void Draw()
    {
        // Send turns y over, which reverses the winding, so culling must be off.
        Rlgl.DisableBackfaceCulling();
        foreach (var (texture, corners) in _triangles)
        {
            if (_letterShaders.TryGetValue(corners[0].Edge, out var shader))
                Raylib.BeginShaderMode(shader);
            else
                Raylib.EndShaderMode();

            // The batch keeps a texture only for quads, so the last corner is given twice.
            Rlgl.SetTexture(texture);
            Rlgl.Begin(DrawMode.Quads);
            for (int i = 0; i < 4; i++)
                Send(corners[Math.Min(i, 2)]);
            Rlgl.End();
        }
        Raylib.EndShaderMode();
        // The batch holds triangles back until it is flushed; this must happen before culling
        // returns.
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableBackfaceCulling();
    }

    private void Send(in WidgetVertex corner)
    {
        // Colour and texture coordinate are taken up by the next vertex, so the vertex goes last.
        Rlgl.Color4f(corner.Color.R, corner.Color.G, corner.Color.B, corner.Color.A);
        Rlgl.TexCoord2f(corner.Uv.X, corner.Uv.Y);
        // At a height of 720, a widget's y of 20 becomes 700.
        Rlgl.Vertex2f(corner.Position.X, _height - corner.Position.Y);
    }
}
