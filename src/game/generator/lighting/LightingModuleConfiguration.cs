namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>The mood of a stage: sky, light, fog and weather.</summary>
public class LightingModuleConfiguration : Asset
{
    public Material? SkyBox;
    public Material? CombatSkyBox;
    public Color SkyColor;
    public Color EquatorColor;
    public Color GroundColor;
    public float AmbientIntensity;
    public Light? LightPrefab;
    public bool FogEnabled;
    public FogMode FogMode;

    /// <summary>Its alpha is the most that the fog ever hides.</summary>
    public Color FogColor;

    public float FogDensity;
    public float FogStart;
    public float FogEnd;

    /// <summary>The most that the fog of an arena hides, which begins behind the fighters and sets them off.</summary>
    public float CombatFogStrength = 0.63f;
    public GameObject? WeatherPrefab;
    public float GlobalBrightness = 0.95f;
    public bool UseGlobalBrightness = true;

    /// <summary>The share of the sun that is left in a baked shadow.</summary>
    public float ShadowDarkness = 0.5f;

    /// <summary>Only baked shadows, whatever the player has chosen.</summary>
    public bool UseVertexShadows;

    /// <summary>The player carries a small lamp, lest she be the darkest thing in the picture.</summary>
    public bool IsDark;

    /// <summary>The share of the sun that a passing cloud takes.</summary>
    public float CloudShadows;
}
