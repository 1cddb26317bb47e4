namespace ORV.Views;

/// <summary>The picture and the text key of a story teaser.</summary>
public class StoryTeaserData
{
    public Sprite? StorySprite;
    public string TeaserText = "";
}
