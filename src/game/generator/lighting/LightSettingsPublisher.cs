/*
 * Turns a lighting configuration into render settings, shader values, a light and weather.
 * ApplyLightSettings uses the publisher's own configuration, while ApplyLighting accepts another
 * and a root for the new objects. Sky and shader values are set first, then ApplyLight, ApplyFog
 * and ApplyWeather follow. The light and weather made here are remembered, so that a later call
 * replaces them.
 */
using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StoryStage;

/// <summary>Holds the lighting of a stage or an arena, and puts it in force when the loader says so.</summary>
public class LightSettingsPublisher : Component
{
    public const float ClipAfterFogTolerance = 2;
    public const float DefaultCameraFarClip = 30;

    /// <summary>
    /// Fog distances used in place of the configured ones when UseCombatSkybox is set.
    /// </summary>
    private static readonly (float Start, float End) BehindFighters = (9.3f, 16);

    public LightingModuleConfiguration? Configuration;
    public float FogDistanceScale = 1f;
    public bool UseCombatSkybox;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    /// <summary>
    /// The model cache and the lookup may be absent, and the steps that need them are then passed
    /// over.
    /// </summary>
    [Inject] private readonly ModelCache? _modelCache = null;
    [Inject] private readonly GameObjectLookupService? _gameobjectLookupService = null;

    private GameObject? _light;
    private GameObject? _weather;

    public void ApplyLightSettings()
    {
        if (Configuration.Exists())
            ApplyLighting(Configuration, GameObject);
    }

    public void ApplyLighting(LightingModuleConfiguration config, GameObject lightRoot)
    {
        var rendering = World.Rendering;
        var camera = _gameobjectLookupService?.GetMainCamera();
        rendering.Sky = UseCombatSkybox ? config.CombatSkyBox : config.SkyBox;
        camera?.Clear = rendering.Sky.Exists() ? CameraClear.Sky : CameraClear.Color;
        rendering.Ambient = new AmbientLight
        {
            Sky = config.SkyColor,
            Equator = config.EquatorColor,
            Ground = config.GroundColor,
            Intensity = config.AmbientIntensity,
        };

        // Brightness, shadow darkness and clouds come from the publisher's own configuration if it
        // has one, even when another is passed in. The rest is taken from the one passed in.
        var own = Configuration.OrNull() ?? config;
        if (own.UseGlobalBrightness)
            GlobalShaderHelper.SetCharacterBrightness(own.GlobalBrightness);
        GlobalShaderHelper.SetShadowDensity(own.ShadowDarkness);
        GlobalShaderHelper.SetCloudShadows(own.CloudShadows);
        // Done before ApplyLight, because SettingsAffectedLight reads UseVertexShadows from this
        // model to choose its shadows.
        if (_modelCache?.Get<ActiveStageModel>() is { } stage)
            (stage.UseVertexShadows, stage.IsDark) = (config.UseVertexShadows, config.IsDark);

        ApplyLight(config, lightRoot);
        ApplyFog(config, camera);
        ApplyWeather(config, lightRoot);
    }

    public void ApplyLight(LightingModuleConfiguration config, GameObject lightRoot)
    {
        // Lamps below the publisher, such as a placed altar's, are part of the stage and must not make way for the sun.
        var present = GetComponentsInChildren<Light>().Find(light => light.Kind == config.LightPrefab?.Kind);
        Replace(ref _light, present?.GameObject, config.LightPrefab?.GameObject, lightRoot);
    }

    public void ApplyWeather(LightingModuleConfiguration config, GameObject weatherRoot) =>
        Replace(ref _weather, GetComponentInChildren<WeatherToCamera>()?.GameObject, config.WeatherPrefab, weatherRoot);

    private void Replace(ref GameObject? instance, GameObject? present, GameObject? template, GameObject root)
    {
        // Without a template whatever is there stays, and so does an object that is itself the
        // template.
        if (!template.Exists() || template == present)
            return;
        // The remembered instance goes first, since it may hang below another root, where a search
        // under this object would not find it.
        _instantiationService.DestroyInstance(instance.OrNull() ?? present);
        instance = _instantiationService.InstantiatePrefab(template);
        instance.Transform.SetParent(root.Transform);
    }

    private void ApplyFog(LightingModuleConfiguration config, Camera? camera)
    {
        var fog = World.Rendering.Fog = World.Rendering.Fog with { IsEnabled = config.FogEnabled };
        // Stays in force without fog or with fog that is not linear, as neither has an end to
        // derive a clip from.
        camera?.FarClip = DefaultCameraFarClip;
        if (!config.FogEnabled)
            return;

        (fog.Mode, fog.Color) = (config.FogMode, config.FogColor);
        if (UseCombatSkybox)
            fog.Color = fog.Color with { A = config.CombatFogStrength };

        // Opaque, because the fog colour's alpha is a strength, and whatever is clipped away
        // should show the colour of the fog.
        camera?.BackgroundColor = config.FogColor with { A = 1 };
        if (config.FogMode != FogMode.Linear)
        {
            // Divided where distances are multiplied: at a scale of 2, half the density gives the
            // same fog twice as far away.
            fog.Density = config.FogDensity / FogDistanceScale;
            return;
        }
        // In combat at a scale of 2, the fog runs from 18.6 to 32 and the camera clips at 34, just
        // after the fog has reached its full strength.
        var (start, end) = UseCombatSkybox ? BehindFighters : (config.FogStart, config.FogEnd);
        (fog.Start, fog.End) = (start * FogDistanceScale, end * FogDistanceScale);
        camera?.FarClip = fog.End + ClipAfterFogTolerance;
    }
}
