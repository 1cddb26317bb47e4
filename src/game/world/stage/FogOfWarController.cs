namespace ORV.Common.Controller;

/// <summary>Uncovers the stage's map around the player. It is not built yet, so no fog lies on the map.</summary>
public sealed class FogOfWarController : Component
{
    public Texture? GetFowTexture()
    {
        Unbuilt.Reached("The fog of war");
        return null;
    }
}
