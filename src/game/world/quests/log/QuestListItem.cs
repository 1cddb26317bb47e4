/*
 * Binds the common quest log row to one QuestModel, whose status is recalculated from
 * QuestsService at each use. Callers use Initialize with a quest, which stores it and then runs
 * the base course. A finished quest shows check marks in place of both button and bar.
 */
namespace ORV.Views;

/// <summary>The row of a daily quest or an achievement.</summary>
public sealed class QuestListItem : ProgressListItem
{
    public GameObject QuestIconCheckMark = null!;
    public GameObject CheckmarkImage = null!;

    [Inject] private readonly QuestsService _questsService = null!;

    private QuestModel _quest = null!;

    private Proto.QuestType Type => _quest.Definition.QuestType;

    private QuestStatus Status => _questsService.CalculateCurrentQuestStatus(_quest);

    public void Initialize(QuestModel quest)
    {
        // Stored before the base Initialize runs, because GetData and the status read it.
        _quest = quest;
        GameObject.Name = $"{Type}";
        // Only logged: without levels there is no goal, so the row goes on as a finished quest
        // without rewards.
        if (quest.Definition.Levels.Count == 0)
            LoggingService.LogError($"No quest levels set for quest definition: {Type}");
        Initialize();
    }

    protected override ProgressListItemData GetData() => new(
        LocalizationService.GetTranslation($"Quests.{Type}"),
        LocalizationService.GetTranslation($"Quests.Description_{Type}"),
        Links.Get<QuestsResourceLink>($"{Type}")?.QuestIcon,
        GetRewards());

    protected override bool IsClaimable() => Status == QuestStatus.ReadyToClaim;

    protected override void UpdateProgress()
    {
        base.UpdateProgress();
        bool isFinished = Status == QuestStatus.Finished;
        QuestIconCheckMark.SetActive(isFinished);
        CheckmarkImage.SetActive(isFinished);
        // The base shows the bar for whatever cannot be claimed, finished quests included, so it
        // has to be hidden after that call.
        if (isFinished)
            ProgressbarContainer.SetActive(false);
    }

    protected override void UpdateProgressSlider(Text counter, Slider slider)
    {
        // Without a level left the goal is the largest integer, which must not reach the counter.
        if (Status == QuestStatus.Finished)
            return;

        var (progress, goal) = (_quest.Progress, _questsService.GetCurrentGoal(_quest));
        // This quest is itself in the active list, hence the minus one. With a goal of 10, a
        // progress of 8 and 6 active dailies, others is 5 and the row shows 3/5, as 8 + 5 - 10 =
        // 3. Math.Max keeps the count from going below zero.
        if (Type == Proto.QuestType.DAILY_COMPLETE_QUESTS)
        {
            // The server counts the locked daily quests as done; the player should see only those in the list.
            int others = _questsService.FindActiveDailyQuests().Count - 1;
            (progress, goal) = (Math.Max(0, progress + others - goal), others);
        }

        // The goal is zero when this is the only active daily quest; the bar then stays empty
        // instead of dividing by zero.
        slider.Value = goal > 0 ? (float)progress / goal : 0;
        counter.Value = $"{progress}/{goal}";
    }

    protected override void Claim()
    {
        // Comes before the claim, which raises the level and publishes the model; a rebuild caused
        // by that would put the next level's rewards into Data.
        LetRewardsFly();
        _questsService.ClaimQuest(Type);
    }

    /// <summary>
    /// Rewards of the current level only; past the last level the list is empty.
    /// </summary>
    private List<LootItemDefinition> GetRewards() => _quest.Definition.Levels.ElementAtOrDefault(_quest.CurrentLevel)?.reward
        .ConvertAll(reward => new LootItemDefinition(BalancingService.GetItemDefinition(reward.item!), reward.count)) ?? [];
}
