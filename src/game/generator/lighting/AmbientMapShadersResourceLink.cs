namespace ORV.ResourceLinking;

/// <summary>The shaders with which the ambient and shadow maps of a stage are drawn.</summary>
public class AmbientMapShadersResourceLink : Asset
{
    public string Type = "";

    /// <summary>Only for a stage whose shaders read the light's colours, too: it costs each load a photograph.</summary>
    public Shader? AmbientColorShader;

    public Shader? ShadowMapShader;
}
