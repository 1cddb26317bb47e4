/*
 * Runs the quest button: its number of collectable rewards and a hint that slides in for the
 * current quest. Setup and Teardown form a pair guarded by _initialized, and are driven by
 * Started, Enabled and Disabled. In between, messages refresh the number, the hint or both. The
 * hint is a routine that waits for a quiet moment, fills the texts, shows them for a while and
 * hides them again.
 */
namespace ORV.Views;

/// <summary>The quest button of the map and the camp: it counts what can be collected and hints at the next step.</summary>
public sealed class QuestHudView : Listener
{
    private const string QuestDescription = "QuestlineDiary.Description_{0}";
    /// <summary>
    /// Both the longest text left whole and the number of characters kept of a longer one.
    /// </summary>
    private const int EllipsisStart = 20;
    private const float SecondsBeforeHint = 2;
    private const float SecondsAfterHint = 2;

    public HudNotification HudNotificationOnQuestsButton = null!;
    public GameObject HintContainer = null!;
    [Animates("Show", "Hide")] public Animator HintAnimator = null!;
    public float HintDisplayTime = 4;
    public GameObject HintNewContainer = null!;
    public Text HintText = null!;
    public GameObject HintProgressContainer = null!;
    public Slider HintProgressSlider = null!;
    public Text HintProgressText = null!;
    public GameObject HintDoneContainer = null!;

    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly RewardsToCollect _rewards = null!;
    [Inject] private readonly QuestlineService _questlineService = null!;
    [Inject] private readonly DailyLoginService _dailyLoginService = null!;
    [Inject] private readonly FreeDailyWaterService _freeDailyWaterService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private Routine? _showHintDelayed;
    /// <summary>
    /// Keeps Enabled from setting up before Started has decided whether the button stays at all.
    /// </summary>
    private bool _hasStarted;
    private bool _initialized;

    /// <summary>Begins to follow the quests, unless it does already.</summary>
    public void Initialize()
    {
        // A second Setup would double the listeners and the tick subscription.
        if (!_initialized)
            Setup();
        _initialized = true;
    }

    /// <summary>
    /// Does nothing unless set up, so each unsubscription matches one subscription. A hint still on
    /// show is hidden by the next Setup, through UpdateQuestHint.
    /// </summary>
    public void Teardown()
    {
        if (!_initialized)
            return;

        _initialized = false;
        _showHintDelayed?.Stop();
        StopListening();
        _freeDailyWaterService.UnsubscribeFromOneSecondTick();
    }

    protected override void Started()
    {
        // In a stage other than the camp the button removes itself. Without a current stage, as
        // well as in the camp, it stays.
        if (_stageService.GetCurrentStageDefinition() is { } stage && !_stageService.IsCampStage(stage))
        {
            GameObject.Destroy();
            return;
        }

        _hasStarted = true;
        // Added here and not in Setup, which runs again at each re-enabling and would add it
        // repeatedly.
        RequireComponent<Button>().OnClick.AddListener(OnButtonPress);
        Initialize();
    }

    protected override void Enabled()
    {
        if (_hasStarted)
            Initialize();
    }

    protected override void Disabled() => Teardown();

    private void Setup()
    {
        Listen<QuestsModel>(OnQuestsChanged);
        Listen<FreeDailyWaterChangedMessage>(OnFreeDailyWaterChanged);
        Listen<CharacterModel>(OnCharacterChanged);
        Listen<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
        _freeDailyWaterService.SubscribeToOneSecondTick();
        _dailyLoginService.RefreshDailyLoginData();
        UpdateQuestButtonNotifications();
        UpdateQuestHint();
    }

    private void OnQuestsChanged(QuestsModel quests)
    {
        UpdateQuestButtonNotifications();
        UpdateQuestHint();
    }

    private void OnFreeDailyWaterChanged(FreeDailyWaterChangedMessage message) => UpdateQuestButtonNotifications();

    private void OnCharacterChanged(CharacterModel character) => UpdateQuestButtonNotifications();

    /// <summary>
    /// The hint's text is translated when it is filled, so one in the former language has to go.
    /// </summary>
    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => UpdateQuestHint();

    private void OnButtonPress()
    {
        StopHintAndDisable();
        _uiService.Show(ScreenType.Diary, QuestLogView.SelectedTab.Diary);
    }

    private void UpdateQuestButtonNotifications() => HudNotificationOnQuestsButton.SetAmount(_rewards.Count().Total);

    private void UpdateQuestHint()
    {
        // Stopping first leaves at most one hint routine alive; a hint still due begins its wait
        // anew.
        StopHintAndDisable();
        if (_questlineService.ShouldShowQuestlineHint())
            _showHintDelayed = StartRoutine(ShowHintDelayed());
    }

    private void StopHintAndDisable()
    {
        _showHintDelayed?.Stop();
        HintContainer.SetActive(false);
    }

    private IEnumerator<Wait> ShowHintDelayed()
    {
        // It comes only once, and would pass unseen behind a window, a talk or the veil of a lesson.
        do
        {
            // The wait precedes the check, so a hint takes at least two seconds, and each failed
            // check costs two more.
            yield return Wait.Seconds(SecondsBeforeHint);
        }
        while (_uiService.IsAnyScreenOrPopupOpen() || StoryFirst.IsMoment(_uiService)
            || _uiService.IsVisible(ScreenType.TutorialScreenMask));

        // Looked up after the wait, as the quest may have changed meanwhile. Without a questline,
        // or with CurrentQuest past its last quest, there is nothing to tell and the routine ends.
        var questline = _questlineService.GetQuestline(_questlineService.FindActiveChapterResLink()?.QuestLineType ?? "");
        if (questline?.Definition.Quests.ElementAtOrDefault(questline.CurrentQuest) is not { } quest)
            yield break;

        FillHint(quest, questline.CurrentQuestProgress);
        // Marked when it is about to show, not when it is planned: a hint stopped during the wait
        // isn't counted as seen.
        _questlineService.MarkQuestlineTooltipAsSeen();
        HintContainer.SetActive(true);
        HintAnimator.SetTrigger("Show");

        yield return Wait.Seconds(HintDisplayTime);
        HintAnimator.SetTrigger("Hide");

        // Gives the hiding animation time to play before the container goes off.
        yield return Wait.Seconds(SecondsAfterHint);
        HintContainer.SetActive(false);
    }

    private void FillHint(QuestlineQuestModel quest, int progress)
    {
        // Progress 0 of 5 shows the new mark, 3 of 5 the bar and 5 of 5 the done mark; the
        // conditions exclude each other.
        HintNewContainer.SetActive(progress == 0);
        HintProgressContainer.SetActive(progress > 0 && progress < quest.Goal);
        HintDoneContainer.SetActive(progress > 0 && progress == quest.Goal);
        HintProgressText.Value = $"{progress} / {quest.Goal}";
        HintProgressSlider.Value = Maths.InverseLerp(0, quest.Goal, progress);

        string text = _localizationService.GetTranslation(string.Format(QuestDescription, quest.LocaId));
        // A text of 20 characters stays whole; one of 30 becomes its first 20 and three dots.
        HintText.Value = text.Length > EllipsisStart ? $"{text[..EllipsisStart]}..." : text;
    }
}
