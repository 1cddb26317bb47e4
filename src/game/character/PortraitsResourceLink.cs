namespace ORV.ResourceLinking;

/// <summary>The portraits that a character can have.</summary>
public class PortraitsResourceLink : Asset
{
    public string Type = "";
    public Sprite? DarerirPortrait;
    public List<Sprite> Portraits = [];
}
