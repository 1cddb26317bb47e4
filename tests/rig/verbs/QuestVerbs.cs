using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What a player finds in the diary.</summary>
public static class InTheDiary
{
    public static readonly Element Opener = Widget("IslandMapHud", "QuestsButton");
    public static readonly Element Chapter = Widget("Diary", "chapter");
    public static readonly Element Claim = Widget("Diary", "normal_btn");
    public static readonly Element Previous = Widget("Diary", "prev_btn");
    public static readonly Element Next = Widget("Diary", "next_btn");
    public static readonly Element Close = Widget("Diary", "close_btn");
}

/// <summary>What a player finds in the quest log; the diary has the same tabs.</summary>
public static class InTheQuestLog
{
    public static readonly Element DailyTab = Widget("daily_tab");
    public static readonly Element CalendarTab = Widget("calendar_tab");
    public static readonly Element AchievementsTab = Widget("achievements_tab");
    public static readonly Element ClaimGift = Widget("Questlog", "gifts", "claim_btn");
    public static readonly Element ClaimWater = Widget("Questlog", "free_water", "claim_btn");
    public static readonly Element Close = Widget("Questlog", "close_btn");

    public static Element Claim(Proto.QuestType quest) => Widget("Questlog", $"{quest}", "claim_btn");
}

/// <summary>The ways to the quests.</summary>
public static class QuestVerbs
{
    /// <summary>From the map, by way of the diary.</summary>
    public static void OpensQuestLog(this Rig rig, Element tab)
    {
        rig.Taps(InTheDiary.Opener);
        rig.Taps(tab);
        rig.Sees(InTheQuestLog.Close);
        rig.Settle();
    }
}
