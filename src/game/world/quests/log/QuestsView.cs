using ORV.Extensions;

namespace ORV.Views;

/// <summary>The quest log's panel for daily quests and achievements, with the time that is left of the day.</summary>
public sealed class QuestsView : Component
{
    public QuestEntriesComponent QuestEntriesComponent = null!;
    public Text QuestsHeadline = null!;
    public Text DailyQuestsTimerText = null!;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UpdateManager _updateManager = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly QuestsService _questsService = null!;

    public void Show()
    {
        _questsService.RequestQuests();
        _messageBroker.Sub<QuestsModel>(OnQuestsChanged);
        _updateManager.Subscribe(RefreshTimer, TriggerType.OncePerSecondRealTime);
        RefreshTimer(0);
    }

    public void Hide()
    {
        _messageBroker.Unsubscribe<QuestsModel>(OnQuestsChanged);
        _updateManager.Unsubscribe(RefreshTimer, TriggerType.OncePerSecondRealTime);
    }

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
        string left = _modelCache.Get<QuestsModel>().Quests.Count == 0 ? "" : (now.Date.AddDays(1) - now).ToFormattedTimeString();
        DailyQuestsTimerText.Value = _localizationService.GetFormattedString("General.Time_Remaining", left);
    }
}
