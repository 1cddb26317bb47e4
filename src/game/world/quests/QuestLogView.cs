namespace ORV.Views;

/// <summary>The screen of quests and rewards. Only its tabs exist so far.</summary>
public class QuestLogView : Component
{
    /// <summary>The tab on which the quest log and the diary open.</summary>
    public enum SelectedTab
    {
        DailyQuests,
        DailyRewards,
        Achievements,
        Diary,
    }
}
