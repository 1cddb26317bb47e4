/*
 * Gathers camera, sun, ambient light and fog into one block of values for the shaders. The
 * constructor fills in what is known at once; ScenePainter adds shadows, and BatchPainter sets the
 * lamps on its own copy as batches change. What nobody sets stays zero.
 */
using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>What holds for a whole picture, laid out as assets/shaders/common/frame.inc reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameUniforms
{
    private Matrix4x4 _viewProjection;
    private Matrix4x4 _worldToShadow;
    /// <summary>
    /// Each Vector3 is followed by a float that fills its 16 bytes, so reordering the fields would
    /// shift what the shader reads.
    /// </summary>
    private Vector3 _eye;
    private float _time;
    private Vector3 _towardsSun;
    private float _shadowStrength;
    private Vector3 _sunLight;
    private float _shadowHeight;
    private Vector3 _skyLight;
    private float _lampCount;
    private Vector4 _equatorLight;
    private Vector4 _groundLight;
    private Color _fogColor;
    private Vector2 _fogRamp;
    private Vector2 _fogDensity;
    private Lamps _lamps;

    public FrameUniforms(Camera camera, Light? sun)
    {
        var rendering = camera.World.Rendering;
        // Depth z becomes 2z − w: after the division by w, 0 turns into −1, 0.5 into 0 and 1 into
        // 1.
        SetProjection(camera.ViewProjection);
        _eye = camera.Transform.Position;
        _time = camera.World.Clock.Time;
        _skyLight = Light.Energy(rendering.Ambient.Sky, rendering.Ambient.Intensity);
        _equatorLight = Light.Energy(rendering.Ambient.Equator, rendering.Ambient.Intensity).AsVector4();
        _groundLight = Light.Energy(rendering.Ambient.Ground, rendering.Ambient.Intensity).AsVector4();
        if (sun.Exists())
        {
            _towardsSun = -sun.Transform.Forward;
            _sunLight = Light.Energy(sun.Color, sun.Intensity);
        }
        if (rendering.Fog.IsEnabled && !camera.IsOrthographic)
            SetFog(rendering.Fog);
    }

    /// <summary>The engine's depth runs from 0 to 1, the graphics card's from −1.</summary>
    public void SetProjection(in Matrix4x4 viewProjection) =>
        _viewProjection = viewProjection * Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    public void SetLamps(in Lamps lamps) => (_lamps, _lampCount) = (lamps, lamps.Count);

    public void SetShadows(in ShadowView view, float strength) =>
        (_worldToShadow, _shadowHeight, _shadowStrength) = (view.WorldToMap, view.Height, strength);

    private void SetFog(Fog fog)
    {
        _fogColor = fog.Color;
        if (fog.Mode == FogMode.Linear)
        {
            // Distance times X plus Y rises from 0 at Start to 1 at End. From 10 to 50 this gives
            // (0.025, −0.25), so 0.5 at distance 30. The minimum prevents a division by zero.
            _fogRamp = new Vector2(1, -fog.Start) / MathF.Max(fog.End - fog.Start, 0.001f);
        }
        else
        {
            // The mode shows in which half is filled: X holds the plain density, Y its square, so
            // 0.02 becomes 0.0004.
            _fogDensity = fog.Mode == FogMode.Exponential
                ? new Vector2(fog.Density, 0)
                : new Vector2(0, fog.Density * fog.Density);
        }
    }
}
