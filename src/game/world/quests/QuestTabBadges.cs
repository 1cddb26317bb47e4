namespace ORV.Views;

/// <summary>Counts what waits behind each of the four tabs that the diary and the quest log share.</summary>
public sealed class QuestTabBadges : Component
{
    public HudNotification QuestLogNotification = null!;
    public HudNotification QuestsNotification = null!;
    public HudNotification DailyRewardsNotification = null!;
    public HudNotification AchievementsNotification = null!;

    [Inject] private readonly QuestsService _questsService = null!;
    [Inject] private readonly QuestlineService _questlineService = null!;
    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    [Inject] private readonly FreeDailyWaterService _freeDailyWaterService = null!;

    public void Refresh()
    {
        _questsService.CalcFinishedQuestsAndAchievements(out int quests, out int achievements);
        Show(QuestLogNotification, _questlineService.HasQuestlineNotifications() ? 1 : 0);
        Show(QuestsNotification, quests + (_freeDailyWaterService.IsFreeWaterClaimable() ? 1 : 0));
        Show(DailyRewardsNotification, _dailyLoginService.IsTodaysRewardClaimed() ? 0 : 1);
        Show(AchievementsNotification, achievements);
    }

    /// <summary>A badge glows when it is set, which only news should make it do.</summary>
    private static void Show(HudNotification badge, int amount)
    {
        if (badge.GetAmount() != amount)
            badge.SetAmount(amount);
    }
}
