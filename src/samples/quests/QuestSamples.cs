/*
 * Shows the diary at chosen points of the story and the quest log on its tabs. Diary states go
 * through Play, which leaves a single quest line in the model, whereas the log is told its tab
 * through the data of the view. Change alters the quests only after the log is open.
 */
using static ORV.Views.QuestLogView;

namespace ORV.Samples;

/// <summary>The diary from its first page to its last.</summary>
public sealed class DiarySample() : ItemSample(ScreenType.Diary)
{
    public IEnumerator<Wait> Underway() => ShowOverMap(() => Play("questline_shore", quest: 3, progress: 0));

    public IEnumerator<Wait> Wanted() => ShowOverMap(() => Play("questline_jungle", quest: 0, progress: 3));

    public IEnumerator<Wait> FirstReward() => ShowOverMap(() => Play("questline_shore", quest: 0, progress: 5));

    public IEnumerator<Wait> ThreeRewards() => ShowOverMap(() => Play("questline_peak", quest: 1, progress: 1));

    public IEnumerator<Wait> ChapterDone() => ShowOverMap(() => Play("questline_ruins", quest: 3, progress: 0));

    public IEnumerator<Wait> TheEnd() => ShowOverMap(() =>
    {
        // Set before Play publishes the quest line, so the story's progress is in place when the
        // update arrives.
        Character.StoryProgress = 6003;
        Play("questline_peak", quest: 3, progress: 0, isPaidOut: true);
    });

    public IEnumerator<Wait> Blank() => ShowOverMap(() => Models.Get<QuestsModel>().QuestLines.Clear());

    /// <summary>
    /// One flag marks both the quest's reward and the whole line's as claimed; by default both are
    /// still open.
    /// </summary>
    private void Play(string type, int quest, int progress, bool isPaidOut = false)
    {
        var line = new Proto.Questline
        {
            type = type,
            current_quest = quest,
            current_quest_progress = progress,
            is_reward_claimed = isPaidOut,
            is_current_quest_reward_claimed = isPaidOut,
        };
        // The player's own lines go first, so that the update meets an empty list.
        Models.Get<QuestsModel>().QuestLines.Clear();
        Broker.Pub(new Proto.QuestlineUpdate { questline = line });
    }
}

/// <summary>The quest log's three tabs.</summary>
public sealed class QuestlogSample() : ItemSample(ScreenType.Questlog)
{
    public IEnumerator<Wait> DailyQuests() => ShowOverMap(() => SelectedTab.DailyQuests);

    public IEnumerator<Wait> Achievements() => ShowOverMap(() => SelectedTab.Achievements);

    public IEnumerator<Wait> GiftClaimed() => ShowOverMap(() => SelectedTab.DailyRewards);

    public IEnumerator<Wait> GiftDue() => ShowOverMap(() =>
    {
        var clock = Get<TimeManager>();
        // Puts the last claim exactly one day, or 86,400 seconds, into the past.
        Character.LastDailyRewardClaim = clock.GetCurrentServerTimeLong() - (long)TimeSpan.FromDays(1).TotalSeconds;
        // Integer division keeps the progress within the month so far: day 15 gives 7, and day 1
        // gives 0.
        Character.DailyLoginProgress = clock.GetCurrentClientTime().Day / 2;
        return SelectedTab.DailyRewards;
    });

    public IEnumerator<Wait> DayDone() =>
        Change(quests => Get<QuestsService>().FindActiveDailyQuests().ForEach(quest => quest.CurrentLevel = 1));

    public IEnumerator<Wait> Empty() => Change(quests => quests.Quests.Clear());

    /// <summary>The log fetches the quests when it opens, so they are changed after that.</summary>
    private IEnumerator<Wait> Change(Action<QuestsModel> change)
    {
        yield return Wait.For(DailyQuests());
        change(Models.Get<QuestsModel>());
        // The log is already open, so it has to be told of the change.
        Broker.Pub(Models.Get<QuestsModel>());
    }
}
