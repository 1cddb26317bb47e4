using ORV.Models;
using ORV.ResourceLinking;

namespace ORV.Services;

/// <summary>Answers questions about the quest lines, which are the chapters of the diary.</summary>
public class QuestlineService(ModelCache modelCache, ResourceLinkingService links)
{
    private const string DiaryKey = "Diary";

    public bool IsQuestlineActive(string type) => modelCache.Get<QuestsModel>().QuestLines.ContainsKey(type);

    /// <summary>The latest chapter that has begun, or the first.</summary>
    public int FindActiveChapterIndex()
    {
        var chapters = links.Get<DiaryResourceLink>(DiaryKey)?.Chapters ?? [];
        return Math.Max(0, chapters.FindLastIndex(chapter => IsQuestlineActive(chapter.QuestLineType)));
    }

    public virtual bool IsQuestlineIndexCompleted(int chapterIndex) => chapterIndex < FindActiveChapterIndex();

    /// <summary>None in a diary without chapters.</summary>
    public DiaryChapter? FindActiveChapterResLink() =>
        links.Get<DiaryResourceLink>(DiaryKey)?.Chapters.ElementAtOrDefault(FindActiveChapterIndex());

    public QuestlineModel? GetQuestline(string type) => modelCache.Get<QuestsModel>().QuestLines.GetValueOrDefault(type);

    public bool HasQuestlineNotifications() => modelCache.Get<QuestsModel>().ShowQuestlineNotification;

    public bool ShouldShowQuestlineHint() => modelCache.Get<QuestsModel>().ShowQuestlineHint;

    public void MarkQuestlineTooltipAsSeen() => modelCache.Get<QuestsModel>().ShowQuestlineHint = false;
}
