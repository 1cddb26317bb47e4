using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace SceneEngine.Window;

/// <summary>What holds for a whole picture, laid out as assets/shaders/common/frame.inc reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameUniforms
{
    private const int MostLamps = 5;

    private Matrix4x4 _viewProjection;
    private Matrix4x4 _worldToShadow;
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
        SetProjection(camera.ViewProjection);
        _eye = camera.Transform.Position;
        _time = camera.World.Clock.Time;
        _skyLight = Energy(rendering.Ambient.Sky, rendering.Ambient.Intensity);
        _equatorLight = Energy(rendering.Ambient.Equator, rendering.Ambient.Intensity).AsVector4();
        _groundLight = Energy(rendering.Ambient.Ground, rendering.Ambient.Intensity).AsVector4();
        if (sun.Exists())
        {
            _towardsSun = -sun.Transform.Forward;
            _sunLight = Energy(sun.Color, sun.Intensity);
        }
        if (rendering.Fog.IsEnabled && !camera.IsOrthographic)
            SetFog(rendering.Fog);
        SetLamps(camera, rendering.Lights);
    }

    public readonly bool HasLamps => _lampCount > 0;

    /// <summary>The engine's depth runs from 0 to 1, the graphics card's from −1.</summary>
    public void SetProjection(in Matrix4x4 viewProjection) =>
        _viewProjection = viewProjection * Matrix4x4.Identity with { M33 = 2, M43 = -1 };

    public void SetShadows(in ShadowView view, float strength) =>
        (_worldToShadow, _shadowHeight, _shadowStrength) = (view.WorldToMap, view.Height, strength);

    private static Vector3 Energy(Color color, float intensity) =>
        new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * intensity;

    private void SetFog(Fog fog)
    {
        _fogColor = fog.Color;
        if (fog.Mode == FogMode.Linear)
        {
            _fogRamp = new Vector2(1, -fog.Start) / MathF.Max(fog.End - fog.Start, 0.001f);
        }
        else
        {
            _fogDensity = fog.Mode == FogMode.Exponential
                ? new Vector2(fog.Density, 0)
                : new Vector2(0, fog.Density * fog.Density);
        }
    }

    /// <summary>Of the point lights that reach into the picture, takes those nearest to the line of sight.</summary>
    private void SetLamps(Camera camera, List<Light> lights)
    {
        var frustum = new Frustum(camera.ViewProjection);
        Span<float> offsets = stackalloc float[MostLamps];
        offsets.Fill(float.MaxValue);
        foreach (var light in lights)
        {
            var place = light.Transform.Position;
            if (light.Kind != LightKind.Point || light.Range <= 0 || !frustum.MayShow(place, light.Range))
                continue;

            int farthest = 0;
            for (int i = 1; i < MostLamps; i++)
                farthest = offsets[i] > offsets[farthest] ? i : farthest;
            float offset = Vector3.Cross(place - _eye, camera.Transform.Forward).Length();
            if (offset >= offsets[farthest])
                continue;

            offsets[farthest] = offset;
            _lamps[farthest] = new Lamp(new Vector4(place, 1 / light.Range), Energy(light.Color, light.Intensity).AsVector4());
            _lampCount = Math.Max(_lampCount, farthest + 1);
        }
    }

    private readonly record struct Lamp(Vector4 Place, Vector4 Light);

    [InlineArray(MostLamps)]
    private struct Lamps
    {
        private Lamp _lamp;
    }
}
