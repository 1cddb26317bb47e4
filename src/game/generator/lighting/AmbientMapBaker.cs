/*
 * Bakes a square map by photographing the stage from above through replacement shaders. The shadow
 * photograph comes first, with live shadows forced on for its length, and an ambient colour
 * photograph follows if its shader is linked. Darkness in the first becomes alpha in the second,
 * and two blur passes then soften the edges, with the two pixel arrays swapping roles. The stepped
 * Bake does the work, and the other Bake runs its steps to the end in one call.
 */
using ORV.StoryStage;

namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Photographs a stage from above into one picture: its light in the colours, its sunshine in the alpha.</summary>
public sealed class AmbientMapBaker
{
    private const string ShadersLink = "AmbientMapReplacementShaders";
    private const string ReplacementTag = "Ambient";
    /// <summary>
    /// In force during the shadow photograph, after which WithShadows puts the former distance
    /// back.
    /// </summary>
    private const float ShadowDistance = 100;
    private const float LitGrey = 0.95f;

    /// <summary>Whatever walks away or is used up must leave no shadow behind.</summary>
    private static readonly LayerMask StandsStill = LayerMask.Of("Terrain", "Water", "Vegetation");

    [Inject] private readonly MinimapService _minimapService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    /// <summary>Widens every shadow by one paler pixel.</summary>
    public static void BlurShadows(Color[] input, Color[] result, int width, int height, float shadowPower)
    {
        // Neighbours are read from input and written to result, so the two must be different
        // arrays. In one shared array a fresh pale pixel would count as shadowed and the shadow
        // would creep on along the row.
        for (int y = 0, i = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++, i++)
            {
                result[i] = input[i];
                if (input[i].A < 1)
                    continue;
                // The bounds tests keep i - 1 and i + 1 from wrapping into the next row, and i ±
                // width from leaving the array.
                int shadowed = Count(x > 0, i - 1) + Count(x < width - 1, i + 1)
                    + Count(y > 0, i - width) + Count(y < height - 1, i + width);
                // One shadowed neighbour gives half the power, two or more the whole. With a power
                // of 0.375 the alpha becomes 0.8125 or 0.625. A power of zero leaves the copied
                // pixel alone.
                if (MathF.Min(1, shadowed * 0.5f) * shadowPower is > 0 and var shade)
                    result[i] = input[i] with { A = 1 - shade };
            }
        }

        int Count(bool exists, int neighbour) => exists && input[neighbour].A < 1 ? 1 : 0;
    }

    /// <summary>All at once.</summary>
    public Texture Bake(GameObject stage, Vector3 bounds, int pixelsPerUnit)
    {
        Texture map = null!;
        for (var steps = Bake(stage, bounds, pixelsPerUnit, baked => map = baked); steps.MoveNext();)
        {
            // The steps only take breath between each other.
        }
        return map;
    }

    /// <summary>With a picture of the loading screen between the photographs, if they take long.</summary>
    public IEnumerator<Wait> Bake(GameObject stage, Vector3 bounds, int pixelsPerUnit, Action<Texture> baked)
    {
        var shaders = _resourceLinkingService.Get<AmbientMapShadersResourceLink>(ShadersLink);
        // WithShadows has restored the lights before the first yield, so no frame between the
        // steps runs with the forced shadows.
        var shadows = WithShadows(stage, () => Photograph(shaders?.ShadowMapShader));
        yield return Wait.Breath;
        // Without a colour shader these stay black, and the map carries shadows alone.
        var colors = new Color[shadows.Length];
        if (shaders?.AmbientColorShader is { } shader)
        {
            colors = Photograph(shader);
            yield return Wait.Breath;
        }

        // A stage without light settings gets no shadows.
        float shade = 1 - (stage.GetComponentInChildren<LightSettingsPublisher>()?.Configuration?.ShadowDarkness ?? 1);
        // Anything darker than LitGrey counts as shadowed and gets the configured ShadowDarkness
        // as its alpha, 0.5 for instance. Lit pixels get 1, which is what BlurShadows tests for.
        for (int i = 0; i < colors.Length; i++)
            colors[i] = colors[i] with { A = shadows[i].Grayscale < LitGrey ? 1 - shade : 1 };

        // Bounds.X serves for both sides, so the photographs must be square and hold side * side
        // pixels.
        int side = (int)(pixelsPerUnit * bounds.X);
        // The shadow photograph is no longer needed, so its array takes the first pass, and the
        // second brings the result back into colors. At a shade of 0.5 a straight edge gets alphas
        // of 0.5, 0.8125 and 0.875 going outwards.
        BlurShadows(colors, shadows, side, side, shade * 0.75f);
        BlurShadows(shadows, colors, side, side, shade * 0.5f);

        var texture = new Texture(side, side) { Name = "Ambient map" };
        for (int i = 0; i < side * side; i++)
            texture.Pixels[i] = colors[i];
        texture.Apply();
        baked(texture);

        Color[] Photograph(Shader? shader)
        {
            var camera = _minimapService.CreateScreenshotCamera(bounds);
            camera.CullingMask = StandsStill;
            var pixels = TakeScreenShotGetPixels(pixelsPerUnit, bounds, camera, shader);
            _instantiationService.DestroyInstance(camera.GameObject);
            return pixels;
        }
    }

    public Color[] TakeScreenShotGetPixels(int pixelsPerUnit, Vector3 stageBounds, Camera camera, Shader? replacementShader)
    {
        var picture =
            _minimapService.TakeTerrainScreenShot(camera, stageBounds, pixelsPerUnit, replacementShader, ReplacementTag);
        // The pixels are copied into an array of their own before the picture is destroyed.
        var pixels = Array.ConvertAll(picture.Pixels.ToArray(), pixel => (Color)pixel);
        _instantiationService.DestroyInstance(picture);
        return pixels;
    }

    private static Color[] WithShadows(GameObject stage, Func<Color[]> photograph)
    {
        var rendering = stage.World.Rendering;
        float distance = rendering.ShadowDistance;
        // Each light's state is noted before the switch, so that the finally block can give it
        // back even if the photograph throws.
        var lights =
            stage.GetComponentsInChildren<SettingsAffectedLight>().ConvertAll(light => (light, light.IsShadowsEnabled()));
        rendering.ShadowDistance = ShadowDistance;
        lights.ForEach(known => known.light.SetShadowsEnabled(true));
        try
        {
            return photograph();
        }
        finally
        {
            foreach (var (light, hadShadows) in lights)
                light.SetShadowsEnabled(hadShadows);
            rendering.ShadowDistance = distance;
        }
    }
}
