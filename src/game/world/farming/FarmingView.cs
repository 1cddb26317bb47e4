/*
 * Plays the events of a farming run back as cards beside bars for progress, health and hunger,
 * then leads the run through its closing steps. FarmingModel's CurrentState drives it: a change of
 * the model, or the screen becoming active, leads to OnFarmingModelChanged, which picks the step.
 * The start state launches PlayBack, which hands over to the mini game or, for a dead player,
 * straight to the inventory check. Later steps call FarmingService and leave the next one to a new
 * state, until ShowBlueprintReward ends the run and brings the close button back.
 */
using static ORV.Models.FarmingEventModel;
using static ORV.Models.FarmingModel;

namespace ORV.Views;

/// <summary>Plays a farming run back card by card, and calls on the farming service for each step after that.</summary>
public sealed class FarmingView : BaseView
{
    private const float ScrollSpeed = 5;
    private const float SecondsBeforeWarning = 1;

    public float LowerRandomValueForFailedStage = 0.3f;
    public float UpperRandomValueForFailedStage = 0.7f;
    public float DelayBetweenCards = 0.4f;
    public float DelayAfterEnd = 0.6f;
    public ObjectPool EventItemObjectPool = null!;
    public ScrollArea EventScrollRect = null!;
    public Slider ProgressSlider = null!;
    public Text ProgressText = null!;
    public Image SliderFillImage = null!;
    public Sprite SliderColorGreen = null!;
    public Sprite SliderColorRed = null!;
    public Sprite SliderColorBlue = null!;
    public GameObject CompletedCheckMark = null!;
    public Slider HealthSlider = null!;
    public Text HealthText = null!;
    public GameObject HungerContainer = null!;
    public Slider HungerSlider = null!;
    public Text HungerText = null!;
    public Button CloseButton = null!;

    [Inject] private readonly FarmingService _farmingService = null!;
    [Inject] private readonly StageService _stageService = null!;

    private bool _scrollToBottom;

    private FarmingModel Farming => ModelCache.Get<FarmingModel>();

    private CharacterModel Character => ModelCache.Get<CharacterModel>();

    public override void OnScreenShow()
    {
        Subscribe<UiService>().BindButton(CloseButton, OnCloseClicked);
        Listen<FarmingModel>(OnFarmingModelChanged);
    }

    /// <summary>Starts the playback, or takes up a step that ended while another screen covered this one.</summary>
    public override void OnScreenActive() => StartRoutine(After(Wait.EndOfFrame, () => OnFarmingModelChanged(Farming)));

    public void ScrollToBottom() => _scrollToBottom = true;

    protected override void Update()
    {
        if (!_scrollToBottom)
            return;

        // Zero is the bottom. At speed 5 a scroll from 1 takes a fifth of a second, and Max stops
        // the last step at zero.
        float position = Math.Max(0, EventScrollRect.VerticalPosition - ScrollSpeed * World.Clock.DeltaTime);
        EventScrollRect.VerticalPosition = position;
        // The position is read back after it was set: reaching 0 ends the scroll, and so does an
        // area that still reports 1 or more.
        _scrollToBottom = position > 0 && EventScrollRect.VerticalPosition < 1;
    }

    private static IEnumerator<Wait> After(Wait wait, Action action)
    {
        yield return wait;
        action();
    }

    /// <summary>
    /// States without a case are left alone. The listener and OnScreenActive both lead here, so a
    /// step runs again if the state has not moved on by then.
    /// </summary>
    private void OnFarmingModelChanged(FarmingModel farming)
    {
        switch (farming.CurrentState)
        {
            case FarmingState.Start:
                StartShowingFarmingEvents();
                break;
            case FarmingState.MiniGameFinished:
                OnMiniGameFinished();
                break;
            case FarmingState.InventoryOverloadSolved:
                OnInventoryOverloadSolved();
                break;
            case FarmingState.ShowBlueprintReward:
                OnFarmingFinished();
                break;
        }
    }

    private void StartShowingFarmingEvents()
    {
        SliderFillImage.Sprite = SliderColorBlue;
        CloseButton.GameObject.SetActive(false);
        CompletedCheckMark.SetActive(false);
        _farmingService.StartPlayback();
        EventItemObjectPool.ReleaseChildren();
        UpdateHealthBar();
        UpdateHungerBar(0);
        SetProgress(0);
        CoroutineProvider.StartCoroutine(ShowEventItems());
    }

    /// <summary>Runs on while the screen is covered, but not when a change of state has unloaded it.</summary>
    private IEnumerator<Wait> ShowEventItems()
    {
        // Stepping PlayBack by hand puts the Exists test ahead of each step, so PlayBack can use
        // the controls and the service after a wait without testing for itself.
        using var steps = PlayBack();
        while (this.Exists() && steps.MoveNext())
            yield return steps.Current;
    }

    private IEnumerator<Wait> PlayBack()
    {
        // FindIndex gives -1 without a mini game; then no index is left out and no chest card
        // follows. With five events and the mini game at index 4, cards 0 to 3 come first, then
        // the pet unlock, then card 4.
        int chests = Farming.Events.FindIndex(happening => happening.Trigger == FarmingTrigger.MiniGame);
        foreach (int index in Enumerable.Range(0, Farming.Events.Count).Where(index => index != chests))
        {
            yield return Wait.Seconds(DelayBetweenCards);
            ShowEvent(index);
        }

        yield return Wait.Seconds(DelayBetweenCards);
        _farmingService.StartPetUnlock();
        yield return Wait.Until(_farmingService.IsPetUnlockFinished);
        yield return Wait.Seconds(DelayBetweenCards);
        if (chests >= 0)
        {
            ShowEvent(chests);
            yield return Wait.Seconds(DelayBetweenCards);
        }

        // Cards set index / Count, which stops short of full: index 4 of five events leaves 80%.
        // Only a survivor gets the rest.
        if (!Farming.HasPlayerDied)
            SetProgress(1);
        UpdateHungerBar(Farming.Events.Count);

        yield return Wait.Seconds(DelayAfterEnd);
        if (!Farming.HasPlayerDied)
        {
            _farmingService.StartMiniGame();
            yield break;
        }

        float reached = RandomStream.Shared.Range(LowerRandomValueForFailedStage, UpperRandomValueForFailedStage);
        // Max keeps the bar from running backwards: a random 0.55 raises a bar at 0.2 but leaves
        // one at 0.8 alone.
        SetProgress(Math.Max(ProgressSlider.Value, reached));
        _farmingService.CheckInventoryOverload();
    }

    private void ShowEvent(int index)
    {
        DisplayFarmingEvent(Farming.Events[index]);
        UpdateHealthBar();
        UpdateHungerBar(index);
        SetProgress((float)index / Farming.Events.Count);
    }

    private void DisplayFarmingEvent(FarmingEventModel happening)
    {
        EventItemObjectPool.AcquirePooled().RequireComponent<FarmingEventItem>().Init(happening);
        // The playback adds cards under a covering screen too, but the scroll is asked for only
        // while this view is active.
        if (IsActiveAndEnabled)
            StartRoutine(After(Wait.EndOfFrame, ScrollToBottom));
    }

    private void OnMiniGameFinished()
    {
        // Only a stage that exceeds the inventory gets a warning card, with a second to read it
        // before the check.
        if (!_stageService.IsStageExceedingInventorySize(Farming.CurrentStageDefinition))
        {
            _farmingService.CheckInventoryOverload();
            return;
        }

        DisplayFarmingEvent(new FarmingEventModel { Trigger = FarmingTrigger.InventoryOverload });
        StartRoutine(After(Wait.Seconds(SecondsBeforeWarning), _farmingService.CheckInventoryOverload));
    }

    private void OnInventoryOverloadSolved()
    {
        UpdateHealthBar();
        _farmingService.FinishFarming();
    }

    private void OnFarmingFinished()
    {
        bool hasSurvived = !Farming.HasPlayerDied;
        CompletedCheckMark.SetActive(hasSurvived);
        SliderFillImage.Sprite = hasSurvived ? SliderColorGreen : SliderColorRed;
        ProgressText.Value = Translate(hasSurvived ? "Farming.Complete" : "Farming.Failed");
        // EndRun is called for the dead too, though only survivors see the experience. A
        // SetProgress after this point would write a percentage over the text set above.
        int experience = _farmingService.EndRun();
        if (hasSurvived)
            ShowGains(experience);
        CloseButton.GameObject.SetActive(true);
    }

    private void ShowGains(int experience)
    {
        DisplayFarmingEvent(new FarmingEventModel { Trigger = FarmingTrigger.Success, Value = experience });
        // One card for each level gained: from 3 at the start to 5 now makes two. Without an
        // equipped pet the level counts as 0.
        for (int levels = (Character.EquippedPet?.Level ?? 0) - Farming.PetLevelAtStart; levels > 0; levels--)
            DisplayFarmingEvent(new FarmingEventModel { Trigger = FarmingTrigger.LevelUpPet, Value = 1 });
    }

    private void OnCloseClicked()
    {
        _farmingService.LeaveRun();
        UiService.Hide(ScreenType.Farming);
    }

    private void UpdateHealthBar()
    {
        // An injury of the run lowers the most that she can have, also before the card that tells of it.
        int most = Character.AttributeCurrent.MaxHitpoints;
        int health = Math.Min(Farming.Health, most);
        HealthSlider.Value = (float)health / most;
        HealthText.Value = $"{health}/{most}";
    }

    private void UpdateHungerBar(int eventNumber)
    {
        const int Full = FarmingService.WellFed;
        var (end, count) = (Farming.EndHungerValue, Farming.Events.Count);
        // The integer division drops its remainder, so the closing value comes straight from end.
        // Were Full 100, end 65 and count 10, the step would be -3, card 9 would show 73% and the
        // closing call 65%. With no events, 0 equals count and nothing is divided.
        int value = eventNumber == count ? end : Full + eventNumber * ((end - Full) / count);
        HungerContainer.SetActive(!Farming.HasFoodBuff);
        HungerSlider.Value = (float)value / Full;
        HungerText.Value = $"{value}%";
    }

    private void SetProgress(float fraction)
    {
        ProgressSlider.Value = fraction;
        // Halves round up instead of to the even number: one of eight events is 12.5% and shows as
        // 13%.
        ProgressText.Value = $"{MathF.Round(fraction * 100, MidpointRounding.AwayFromZero)}%";
    }
}
