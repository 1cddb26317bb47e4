namespace ORV.Services;

/// <summary>Answers questions about the quest lines, which are the chapters of the diary, and claims their rewards.</summary>
public class QuestlineService(
    ModelCache modelCache, ResourceLinkingService links, ORVMessageBroker broker, INetworkClient client) : IInitializable
{
    private const string DiaryKey = "Diary";

    public List<DiaryChapter> Chapters => links.Get<DiaryResourceLink>(DiaryKey)?.Chapters ?? [];

    /// <summary>The server has yet to answer the last claim.</summary>
    public bool IsClaiming => client.FindActions().Exists(action =>
        action.Destination is RequestMapping.Api.QuestClaimQuestlineQuest or RequestMapping.Api.QuestClaimQuestline);

    public void Initialize()
    {
        broker.Sub<BalancingModel>(_ => PublishQuestlinesChangedEvent());
        broker.Sub<BaseGameSystemInitialized>(_ => PublishQuestlinesChangedEvent());
        broker.Sub<QuestsModel>(_ => PublishQuestlinesChangedEvent());
    }

    public void PublishQuestlinesChangedEvent() => broker.Pub(new QuestlinesChangedEvent());

    public QuestlineDefinitionModel? GetQuestlineDefinition(string type) =>
        modelCache.Get<BalancingModel>().QuestLineDefinitions.GetValueOrDefault(type);

    /// <summary>Begun, and not yet reached.</summary>
    public bool IsInProgress(QuestlineModel line, QuestlineQuestModel quest) =>
        line.CurrentQuestProgress != 0 && line.CurrentQuestProgress != quest.Goal;

    public bool IsQuestlineActive(string type) => modelCache.Get<QuestsModel>().QuestLines.ContainsKey(type);

    /// <summary>The latest chapter that has begun, or the first.</summary>
    public int FindActiveChapterIndex() =>
        Math.Max(0, Chapters.FindLastIndex(chapter => IsQuestlineActive(chapter.QuestLineType)));

    public virtual bool IsQuestlineIndexCompleted(int chapterIndex) => chapterIndex < FindActiveChapterIndex();

    /// <summary>None in a diary without chapters.</summary>
    public DiaryChapter? FindActiveChapterResLink() => Chapters.ElementAtOrDefault(FindActiveChapterIndex());

    public QuestlineModel? GetQuestline(string type) => modelCache.Get<QuestsModel>().QuestLines.GetValueOrDefault(type);

    public bool HasQuestlineNotifications() => modelCache.Get<QuestsModel>().ShowQuestlineNotification;

    public bool ShouldShowQuestlineHint() => modelCache.Get<QuestsModel>().ShowQuestlineHint;

    public void MarkQuestlineTooltipAsSeen() => modelCache.Get<QuestsModel>().ShowQuestlineHint = false;

    /// <summary>Nothing changes until the server has answered.</summary>
    public void ClaimQuestlineQuest(QuestlineModel line) =>
        broker.Pub(RequestMapping.questClaimQuestlineQuest(new Proto.EntityIdentifier { type = line.Type }));

    /// <inheritdoc cref="ClaimQuestlineQuest"/>
    public void ClaimQuestline(QuestlineModel line) =>
        broker.Pub(RequestMapping.questClaimQuestline(new Proto.EntityIdentifier { type = line.Type }));
}
