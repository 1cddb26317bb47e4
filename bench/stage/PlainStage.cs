/*
 * Freezes a world at construction into a pass for the shadows, one for the view and one for the
 * widgets, and draws them on demand. One render list and one set of frame uniforms serve both
 * passes in turn, so the order of the steps in the constructor matters. The window must be open
 * before an object is made, as its fields already load textures.
 */
using Raylib_cs;
using SceneEngine.Window;
using Color = Raylib_cs.Color;

namespace Bench;

/// <summary>One moment of a world, copied into Raylib's own meshes and materials and drawn with its own calls.</summary>
internal sealed class PlainStage : IDisposable
{
    private const int ShadowMapSize = 1024;

    private readonly TextureCache _textures = new();
    private readonly RenderTexture2D _shadowMap = Raylib.LoadRenderTexture(ShadowMapSize, ShadowMapSize);
    private readonly PlainPass _casters;
    private readonly PlainPass _view;
    private readonly PlainHud _hud;

    public PlainStage(World world)
    {
        var camera = world.Rendering.MainCamera!;
        var sun = world.Rendering.Lights.Find(light => light.Kind == LightKind.Sun)!;
        var list = new RenderList(world.Rendering);
        Raylib.SetTextureFilter(_shadowMap.Texture, Raylib_cs.TextureFilter.Bilinear);

        // The view comes first: its bounds shape the shadows, and its pass must have read the list
        // before the casters refill it.
        list.FillWithViewOf(camera);
        var frame = new FrameUniforms(camera, sun);
        frame.SetLamps(list.Lamps);
        var shadows = ShadowView.Fit(camera, list.Bounds!.Value, sun.Transform.Forward, ShadowMapSize)!.Value;
        frame.SetShadows(shadows, sun.ShadowStrength);
        _view = new PlainPass(list, frame, _textures, _shadowMap.Texture);

        var casterShader = world.Resources.Require<SceneEngine.Shader>("shaders/shadow_caster");
        list.FillWithShadowCasters(camera, shadows, casterShader);
        // The view's pass was given a copy of the struct, so it keeps the camera's projection.
        frame.SetProjection(shadows.Projection);
        // The casters draw into the shadow map, so they are given none to read.
        _casters = new PlainPass(list, frame, _textures, shadowMap: default);
        _hud = new PlainHud(world, _textures);
    }

    /// <summary>
    /// Reads the picture before EndDrawing would swap the buffers.
    /// </summary>
    public Texture Capture()
    {
        Draw();
        return GameWindow.ReadScreen();
    }

    /// <summary>Draws it as a frame of the window.</summary>
    public void Show()
    {
        Draw();
        Raylib.EndDrawing();
    }

    /// <summary>What else it has loaded goes with the window.</summary>
    public void Dispose() => _textures.Dispose();

    private void Draw()
    {
        Raylib.BeginDrawing();
        // The view samples the shadow map, so that must be drawn first.
        Raylib.BeginTextureMode(_shadowMap);
        Raylib.ClearBackground(Color.Blank);
        _casters.Draw();
        Raylib.EndTextureMode();

        Raylib.ClearBackground(Color.Black);
        _view.Draw();
        _hud.Draw();
    }
}
