namespace ORV.ResourceLinking;

/// <summary>The shaders with which the ambient and shadow maps of a stage are drawn.</summary>
public class AmbientMapShadersResourceLink : Asset
{
    public string Type = "";
    public Shader? AmbientColorShader;
    public Shader? ShadowMapShader;
}
