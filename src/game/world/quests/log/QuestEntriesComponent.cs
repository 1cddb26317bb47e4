/*
 * Lists either daily quests or achievements in pooled rows, with the free water above the dailies.
 * Show picks the kind and jumps to the top; Rebuild refreshes the same kind and leaves the scroll
 * position alone.
 */
namespace ORV.Views;

/// <summary>The list of achievements, or of daily quests below the free water.</summary>
public sealed class QuestEntriesComponent : Component
{
    public ScrollArea Scroll = null!;
    public FreeDailyWaterListItem FreeWater = null!;
    public ObjectPool EntriesParent = null!;
    public GameObject EmptyContent = null!;

    [Inject] private readonly FreeDailyWaterService _freeDailyWaterService = null!;
    [Inject] private readonly QuestsService _questsService = null!;

    private bool _showDailyQuests;

    public void Show(bool daily)
    {
        _showDailyQuests = daily;
        Rebuild();
        Scroll.StopMovement();
        Scroll.VerticalPosition = 1;
    }

    public void Rebuild()
    {
        // Hidden for achievements, and also for dailies when there are no times for free water. A
        // hidden row is not initialized, so its timer is not started.
        FreeWater.GameObject.SetActive(_showDailyQuests && _freeDailyWaterService.HasFreeDailyWaterTimes());
        if (FreeWater.GameObject.ActiveSelf)
            FreeWater.Initialize();

        var quests = _showDailyQuests ? _questsService.FindActiveDailyQuests() : _questsService.FindActiveAchievementQuests();
        // Sorted by last reset, earliest first, then by the order of the QuestStatus values.
        EntriesParent.Show<QuestListItem, QuestModel>(
            quests.OrderBy(quest => quest.LastReset).ThenBy(_questsService.CalculateCurrentQuestStatus),
            (row, quest) => row.Initialize(quest));
        // Only quests count here, so this can show below the free water.
        EmptyContent.SetActive(quests.Count == 0);
    }
}
