namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Writes the values that all terrain and character shaders read.</summary>
public static class GlobalShaderHelper
{
    private const string AmbientMapGlobalShaderTag = "_ShadowMapTex";

    public static void SetAmbientLightTexture(Texture texture) =>
        World.Current.Rendering.Globals.SetTexture(AmbientMapGlobalShaderTag, texture);

    public static void ResetAmbientLightTexture() => SetAmbientLightTexture(Texture.White);
}
