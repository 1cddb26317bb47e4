/*
 * Works out goals and states of quests on demand from the cached QuestsModel and keeps no state of
 * its own. A quest's CurrentLevel picks the goal, and goal and Progress together give the status
 * on which the filters, the counts and the check for completed dailies rest. ClaimQuest sends the
 * request and already raises the level in the cached model, then publishes that model so that its
 * subscribers refresh. Initialize has to run first, as it ties model changes to the achievement
 * reports and feature unlocks to a new request for the list.
 */
using ORV.Notification;
using ORV.Proto;

namespace ORV.Services;

/// <summary>Answers questions about the daily quests and achievements, and claims them. The server does the counting.</summary>
public class QuestsService : IInitializable
{
    /// <summary>
    /// Stands for "no level left". It is matched as a constant pattern, so a real goal of this size
    /// would also read as finished.
    /// </summary>
    private const int NoGoal = int.MaxValue;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly GameCenterService _gameCenterService = null!;
    [Inject] private readonly NotificationScheduler _notificationScheduler = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    /// <summary>
    /// Looked up at each access, so a model that was replaced in the cache is picked up without a
    /// new subscription.
    /// </summary>
    private QuestsModel Model => _modelCache.Get<QuestsModel>();

    public void Initialize()
    {
        _messageBroker.Sub<QuestsModel>(PublishSocialAchievementProgress);
        _messageBroker.Sub<FeatureFlagUnlockedEvent>(OnFeatureFlagUnlocked);
    }

    /// <summary>The largest integer once every level has been claimed.</summary>
    public int GetCurrentGoal(QuestModel quest) => quest.Definition.Levels.ElementAtOrDefault(quest.CurrentLevel)?.goal ?? NoGoal;

    /// <summary>
    /// With goals 5 and 10 and CurrentLevel 1, a progress of 7 is InProgress and 10 is
    /// ReadyToClaim; at CurrentLevel 2 there is no goal and the quest is Finished. The NoGoal arm
    /// must stay first, or nearly any progress would count as below that goal.
    /// </summary>
    public QuestStatus CalculateCurrentQuestStatus(QuestModel quest) => GetCurrentGoal(quest) switch
    {
        NoGoal => QuestStatus.Finished,
        var goal when quest.Progress < goal => QuestStatus.InProgress,
        _ => QuestStatus.ReadyToClaim,
    };

    /// <summary>Moves on to the next level without waiting for the server, whose answer brings the reward.</summary>
    public void ClaimQuest(QuestType type)
    {
        // An unknown type ends here, before any message goes out. The status is left to the
        // caller, who should offer only what is ReadyToClaim.
        if (!Model.Quests.TryGetValue(type, out var quest))
            return;

        // Announced while CurrentLevel still points at the level being claimed.
        _messageBroker.Pub(new WillClaimQuestMessage(quest.Definition));
        _messageBroker.Pub(RequestMapping.questClaim(new QuestIdentifier { id = type }));
        // Must come before the model is published, so that whoever recalculates the status then
        // sees the next level and not the claimed one.
        quest.CurrentLevel++;
        _messageBroker.Pub(Model);
        _notificationScheduler.Reschedule(GameNotifications.NewQuests(World.Calendar.GetLocalNow().TimeOfDay));
    }

    public void RequestQuests() => _messageBroker.Pub(RequestMapping.questList());

    /// <summary>
    /// The list is new, but the quests in it are those of the cached model, so a change to one of
    /// them shows everywhere.
    /// </summary>
    public List<QuestModel> Find(Func<QuestModel, bool> predicate) => [.. Model.Quests.Values.Where(predicate)];

    public List<QuestModel> FindActiveDailyQuests() =>
        Find(quest => quest.Definition.Daily && _featureFlagService.IsUnlocked(quest.Definition.UnlockedByFeature));

    /// <summary>A hidden achievement shows once it has been reached.</summary>
    public List<QuestModel> FindActiveAchievementQuests() => Find(quest => quest.Definition.IsAchievement
        && (!quest.Definition.IsHidden || CalculateCurrentQuestStatus(quest) != QuestStatus.InProgress));

    public int FindClaimableQuestsCount() => CountClaimable(achievements: false);

    public int FindClaimableAchievementsCount() => CountClaimable(achievements: true);

    public void CalcFinishedQuestsAndAchievements(out int quests, out int achievements) =>
        (quests, achievements) = (FindClaimableQuestsCount(), FindClaimableAchievementsCount());

    /// <summary>False when there are none.</summary>
    public virtual bool AreAllDailyQuestsCompleted() =>
        FindActiveDailyQuests() is { Count: > 0 } quests
        && quests.TrueForAll(quest => CalculateCurrentQuestStatus(quest) == QuestStatus.Finished);

    private int CountClaimable(bool achievements) => Model.Quests.Values.Count(quest =>
        quest.Definition.IsAchievement == achievements && CalculateCurrentQuestStatus(quest) == QuestStatus.ReadyToClaim);

    /// <summary>
    /// Reads the cached model rather than the argument. It also hears the model that ClaimQuest
    /// publishes.
    /// </summary>
    private void PublishSocialAchievementProgress(QuestsModel changed) =>
        Find(quest => quest.Definition.IsAchievement).ForEach(_gameCenterService.PublishAchievementProgress);

    private void OnFeatureFlagUnlocked(FeatureFlagUnlockedEvent unlocked)
    {
        if (Model.Quests.Values.Any(quest => quest.Definition.UnlockedByFeature == unlocked.FeatureFlag))
            RequestQuests();
    }
}
