/*
 * Passes lighting values to the shaders through the current world's global values, one setter to a
 * value. Nothing is remembered here, so the last writer of a name wins, whichever component it
 * was.
 */
namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Writes the values that all terrain and character shaders read.</summary>
public static class GlobalShaderHelper
{
    /// <summary>
    /// These names must match the inputs that the shaders declare.
    /// </summary>
    [ShaderInput] public const string AmbientMapGlobalShaderTag = "_ShadowMapTex";
    [ShaderInput] public const string MapSizeShaderTag = "_MapSize";
    [ShaderInput] public const string ShadowDensityShaderTag = "_ShadowDensity";
    [ShaderInput] public const string UsedBakedShadowsShaderTag = "_UseBakedShadows";
    [ShaderInput] public const string CharacterBrightnessShaderTag = "_Brightness";
    [ShaderInput] public const string CloudShadowsShaderTag = "_CloudShadows";

    /// <summary>
    /// Looked up on each use, so that a change of world is followed.
    /// </summary>
    private static ShaderValues Globals => World.Current.Rendering.Globals;

    public static void SetAmbientLightTexture(Texture texture) => Globals.SetTexture(AmbientMapGlobalShaderTag, texture);

    /// <summary>
    /// White goes with the alpha of 1 that AmbientMapBaker gives to unshadowed pixels.
    /// </summary>
    public static void ResetAmbientLightTexture() => SetAmbientLightTexture(Texture.White);

    public static void SetMapSize(float sideLength) => Globals.SetFloat(MapSizeShaderTag, sideLength);

    public static void SetShadowDensity(float shadowDensity) => Globals.SetFloat(ShadowDensityShaderTag, shadowDensity);

    public static void SetCloudShadows(float strength) => Globals.SetFloat(CloudShadowsShaderTag, strength);

    /// <summary>
    /// Sent as a float, 1 for baked shadows and 0 for live ones.
    /// </summary>
    public static void SetBakedShadowsEnabled(bool enabled) => Globals.SetFloat(UsedBakedShadowsShaderTag, enabled ? 1 : 0);

    public static void SetCharacterBrightness(float brightness) => Globals.SetFloat(CharacterBrightnessShaderTag, brightness);
}
