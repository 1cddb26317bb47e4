namespace SceneEngine;

/// <summary>Lets a scene file say what ambient light, fog and sky the world gets when this is switched on.</summary>
public sealed class Atmosphere : Component
{
    public AmbientLight Ambient { get; set; } = new();

    public Fog Fog { get; set; } = new();

    public Material? Sky { get; set; }

    protected override void Enabled()
    {
        World.Rendering.Ambient = Ambient with { };
        World.Rendering.Fog = Fog with { };
        World.Rendering.Sky = Sky;
    }
}
