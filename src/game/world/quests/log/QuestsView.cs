/*
 * Fills the quest panel and keeps it current between Show and Hide. Show asks for the quests and
 * starts listening, ShowList picks the daily quests or the achievements, and later changes to the
 * quests model rebuild the entries.
 */
using ORV.Extensions;

namespace ORV.Views;

/// <summary>The quest log's panel for daily quests and achievements, with the time that is left of the day.</summary>
public sealed class QuestsView : Listener
{
    public QuestEntriesComponent QuestEntriesComponent = null!;
    public Text QuestsHeadline = null!;
    public Text DailyQuestsTimerText = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly QuestsService _questsService = null!;

    public void Show()
    {
        _questsService.RequestQuests();
        Listen<QuestsModel>(OnQuestsChanged);
        Listen(TriggerType.OncePerSecondRealTime, RefreshTimer);
        // Writes the text at once, as the first tick may be up to a second away. The elapsed time
        // is not used, so 0 will do.
        RefreshTimer(0);
    }

    public void Hide() => StopListening();

    public void ShowList(bool daily)
    {
        QuestsHeadline.Value =
            _localizationService.GetTranslation(daily ? "Quests.QuestsHeadline" : "Quests.AchievementsHeadline");
        DailyQuestsTimerText.GameObject.SetActive(daily);
        QuestEntriesComponent.Show(daily);
    }

    private void OnQuestsChanged(QuestsModel quests) => QuestEntriesComponent.Rebuild();

    private void RefreshTimer(float elapsed)
    {
        var now = _timeManager.GetCurrentClientTime();
        // The day ends at the client's next midnight: at 21:30 the span is 2 hours 30 minutes.
        // While the model holds no quests, the time is left blank.
        string left = _modelCache.Get<QuestsModel>().Quests.Count == 0 ? "" : (now.Date.AddDays(1) - now).ToFormattedTimeString();
        DailyQuestsTimerText.Value = _localizationService.GetFormattedString("General.Time_Remaining", left);
    }
}
