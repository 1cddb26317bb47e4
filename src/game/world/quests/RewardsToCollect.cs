namespace ORV.Services;

/// <summary>Counts what the player can collect behind each of the tabs that the diary and the quest log share.</summary>
internal sealed class RewardsToCollect(
    QuestsService questsService,
    QuestlineService questlineService,
    DailyLoginService dailyLoginService,
    FreeDailyWaterService freeDailyWaterService)
{
    public Counts Count()
    {
        questsService.CalcFinishedQuestsAndAchievements(out int quests, out int achievements);
        return new Counts(
            Diary: questlineService.HasQuestlineNotifications() ? 1 : 0,
            DailyQuests: quests + (freeDailyWaterService.IsFreeWaterClaimable() ? 1 : 0),
            DailyGifts: dailyLoginService.IsTodaysRewardClaimed() ? 0 : 1,
            achievements);
    }

    /// <summary>One number for each tab.</summary>
    public readonly record struct Counts(int Diary, int DailyQuests, int DailyGifts, int Achievements)
    {
        public int Total => Diary + DailyQuests + DailyGifts + Achievements;
    }
}
