namespace ORV.ResourceLinking;

/// <summary>The pages of the castaway's diary.</summary>
public class DiaryResourceLink : Asset
{
    public List<DiaryChapter> Chapters = [];
}

/// <summary>The pages of one quest line.</summary>
[Inline]
public class DiaryChapter
{
    public string QuestLineType = "";
    public string Headline = "";
    public List<DiaryChapterEntry> Entries = [];
}

/// <summary>The page of one quest.</summary>
[Inline]
public class DiaryChapterEntry
{
    public string QuestLineQuestName = "";

    /// <summary>The story may have to come so far first.</summary>
    public int RequiredStoryProgress;
    public string Text = "";
    public Sprite? Image;
}
