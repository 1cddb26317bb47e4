using ORV.Models;

namespace ORV.Services;

/// <summary>Answers questions about the daily quests and achievements.</summary>
public class QuestsService(ModelCache modelCache, FeatureFlagService featureFlags)
{
    public List<QuestModel> FindActiveDailyQuests() =>
    [
        .. modelCache.Get<QuestsModel>().Quests.Values
            .Where(quest => quest.Definition.Daily && featureFlags.IsUnlocked(quest.Definition.UnlockedByFeature)),
    ];

    /// <summary>False when there are none.</summary>
    public virtual bool AreAllDailyQuestsCompleted() =>
        FindActiveDailyQuests() is { Count: > 0 } quests
        && quests.TrueForAll(quest => CalculateCurrentQuestStatus(quest) == QuestStatus.Finished);

    public QuestStatus CalculateCurrentQuestStatus(QuestModel quest) =>
        quest.Definition.Levels.ElementAtOrDefault(quest.CurrentLevel) switch
        {
            null => QuestStatus.Finished,
            var level when quest.Progress < level.goal => QuestStatus.InProgress,
            _ => QuestStatus.ReadyToClaim,
        };

    public int FindClaimableQuestsCount() => CountClaimable(achievements: false);

    public int FindClaimableAchievementsCount() => CountClaimable(achievements: true);

    private int CountClaimable(bool achievements) => modelCache.Get<QuestsModel>().Quests.Values.Count(quest =>
        quest.Definition.IsAchievement == achievements && CalculateCurrentQuestStatus(quest) == QuestStatus.ReadyToClaim);
}
