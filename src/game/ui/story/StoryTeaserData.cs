namespace ORV.Views;

/// <summary>The picture, the text key and the music of a story teaser.</summary>
public class StoryTeaserData
{
    public Sprite? StorySprite;
    public string TeaserText = "";
    public AudioClip? Music;
}
