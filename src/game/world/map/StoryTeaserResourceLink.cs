namespace ORV.ResourceLinking;

/// <summary>The pictures that announce the next chapter of the story.</summary>
public class StoryTeaserResourceLink : Asset
{
    public List<StoryTeaserEntry> StoryImages = [];

    public StoryTeaserEntry? GetStoryTeaserEntryWithProgress(int progress) =>
        StoryImages.Find(entry => entry.StoryProgress == progress);
}

/// <summary>The teaser of one point of the story.</summary>
[Inline]
public class StoryTeaserEntry
{
    public int StoryProgress;
    public Sprite? TeaserImage;
    public string TeaserDescTranslationKey = "";

    /// <summary>Plays on until another scene brings its own.</summary>
    public AudioClip? Music;
}
