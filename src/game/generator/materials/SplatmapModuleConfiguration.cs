namespace ORV.StageGenerator.Modules.Splatmap;

/// <summary>The pictures of the ground, and the tint that hides how they repeat.</summary>
public sealed class SplatmapModuleConfiguration : Asset, ICheckedSetting
{
    public TerrainTextureAtlas Atlas = new();
    public Gradient VertexColorGradient = Gradient.White;

    /// <summary>The frequency of the tint, in waves for each vertex.</summary>
    public float VertexNoiseResolution = 0.2f;

    public void Check(SettingCheck check) => check.Positive(VertexNoiseResolution);
}
