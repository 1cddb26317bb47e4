namespace ORV.ResourceLinking;

/// <summary>The icon of a kind of quest.</summary>
public class QuestsResourceLink : Asset
{
    public string Type = "";
    public Sprite? QuestIcon;
}
