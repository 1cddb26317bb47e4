namespace ORV.ResourceLinking;

/// <summary>The picture behind a skill.</summary>
public class SkillResourceLink : Asset
{
    public string Type = "";
    public Sprite? Background;
}
