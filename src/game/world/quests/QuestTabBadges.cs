namespace ORV.Views;

/// <summary>Shows how much waits behind each of the four tabs that the diary and the quest log share.</summary>
public sealed class QuestTabBadges : Component
{
    public HudNotification QuestLogNotification = null!;
    public HudNotification QuestsNotification = null!;
    public HudNotification DailyRewardsNotification = null!;
    public HudNotification AchievementsNotification = null!;

    [Inject] private readonly RewardsToCollect _rewards = null!;

    public void Refresh()
    {
        var waiting = _rewards.Count();
        Show(QuestLogNotification, waiting.Diary);
        Show(QuestsNotification, waiting.DailyQuests);
        Show(DailyRewardsNotification, waiting.DailyGifts);
        Show(AchievementsNotification, waiting.Achievements);
    }

    /// <summary>A badge glows when it is set, which only news should make it do.</summary>
    private static void Show(HudNotification badge, int amount)
    {
        if (badge.GetAmount() != amount)
            badge.SetAmount(amount);
    }
}
