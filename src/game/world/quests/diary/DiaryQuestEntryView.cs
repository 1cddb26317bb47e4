/*
 * Fills one pooled row of the diary's right page, either for a single quest or for the reward that
 * closes the whole line. Both update methods write the shared parts through Fill and set up the
 * claim button through OfferClaim; only a quest can also get a search button, through OfferSearch.
 * As a row may have shown something else before, each path sets or hides every optional part. A
 * claim goes to QuestlineService, and the button stays grey until DiaryView fills the row again.
 */
using ORV.Helpers;
using ORV.Views.ItemSearch;
using static ORV.Helpers.SfxConstants;
using Material = ORV.Models.BalancingModel.RecipeDefinition.Material;

namespace ORV.Views;

/// <summary>A row of the diary: one quest, or the reward for all of a chapter's.</summary>
public sealed class DiaryQuestEntryView : Component
{
    private const string DiaryShine = "DiaryShine";
    /// <summary>
    /// Takes the place of a quest's LocaId in the translation keys, as in
    /// "QuestlineDiary.Title_ql_final".
    /// </summary>
    private const string WholeLine = "ql_final";

    public Text TitleText = null!;
    public Text DescriptionText = null!;
    public GameObject ContentPanel = null!;
    public Slider ProgressBar = null!;
    public Text ProgressBarText = null!;
    public ObjectPool RewardScrollPanel = null!;
    public ClickableDisabledButton ClaimRewardButton = null!;

    /// <summary>Leads to where the thing is found that an unfinished quest asks for.</summary>
    public ItemSearchButton SearchButton = null!;
    public GameObject CheckMark = null!;
    public Image BackgroundImage = null!;
    public Color NormalBG;
    public Color GreenBG;
    [Animates(DiaryShine)] public Animator QuestAnimator = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly QuestlineService _questlineService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ItemSearchStageProvider _stageProvider = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// The line may be null for a quest of a past chapter, but not when isActive is true, because
    /// the claim and the progress counter both read it.
    /// </summary>
    public void UpdateQuestlineQuestReward(QuestlineModel? line, QuestlineQuestModel quest, int progress, bool isActive)
    {
        // A full bar alone does not earn the check mark: at 5 of 5 an active quest still waits for
        // its claim, while one that is no longer active is shown as reached.
        Fill(quest.LocaId, progress, quest.Goal, quest.Reward, isReached: !isActive && progress >= quest.Goal);
        OfferClaim(isShown: isActive, isDue: progress >= quest.Goal, () =>
        {
            _audioService.PlaySfxFromUiResourceLink(SfxResource.UI020_quest_diary_task_unlock_sfx);
            _questlineService.ClaimQuestlineQuest(line!);
        });
        OfferSearch(line, quest, isMissing: isActive && progress < quest.Goal);
    }

    public void UpdateQuestlineReward(QuestlineDefinitionModel definition, QuestlineModel? line)
    {
        // True only while the given line is the one of this definition and its reward is still
        // open. Otherwise, also with a null line, the row counts as done and shows a full bar,
        // such as 6 / 6 for six quests.
        bool isOwn = line is { IsRewardClaimed: false } && line.Type == definition.Type;
        int goal = definition.Quests.Count;
        int current = isOwn ? line!.CurrentQuest : goal;
        Fill(WholeLine, current, goal, definition.Reward, isReached: !isOwn);
        // The button appears only once CurrentQuest equals the number of quests, so whenever it is
        // visible the reward is due.
        OfferClaim(isShown: isOwn && current == goal, isDue: true, () =>
        {
            QuestAnimator.SetTrigger(DiaryShine);
            _questlineService.ClaimQuestline(line!);
        });
        // A reused row may still show the search button of a quest.
        SearchButton.GameObject.SetActive(false);
    }

    private void Fill(string locaId, int progress, int goal, List<Material> rewards, bool isReached)
    {
        TitleText.Value = _localizationService.GetTranslation($"QuestlineDiary.Title_{locaId}");
        DescriptionText.Value = _localizationService.GetTranslation($"QuestlineDiary.Description_{locaId}");
        ProgressBar.MaxValue = goal;
        ProgressBar.Value = progress;
        ProgressBarText.Value = $"{progress} / {goal}";
        RewardScrollPanel.Show<DiaryRewardSlot, Material>(rewards, (slot, reward) => slot.Show(reward));
        CheckMark.SetActive(isReached);
        BackgroundImage.Color = isReached ? GreenBG : NormalBG;
        ContentPanel.SetActive(!isReached);
    }

    /// <summary>
    /// An item is searched for only if its search definition has entries. If it has none, the pet
    /// branch is still tried, and the button is hidden when that finds no pet either.
    /// </summary>
    private void OfferSearch(QuestlineModel? line, QuestlineQuestModel quest, bool isMissing)
    {
        if (isMissing && quest.Condition?.type is { } wanted
            && _balancingService.GetItemSearchDefinition(wanted).ItemSearchEntrydefinitions.Count > 0)
        {
            SearchButton.Init(new(ItemSearchItemData.ItemSearchType.Item, wanted, quest.Goal, CountProgress));
        }
        else if (isMissing && quest.QuestType == Proto.QuestType.PROGRESS_PET_FEED && FindPetInPen() is { } pet)
        {
            SearchButton.Init(new(ItemSearchItemData.ItemSearchType.Currency, pet.ShardCurrency, pet.ShardUnlockAmount));
        }
        else
        {
            SearchButton.GameObject.SetActive(false);
        }

        // Fetches the line anew at each call, so the count follows the model while the search is
        // open. If the line is gone, the goal itself is returned and the quest reads as complete.
        int CountProgress() => _questlineService.GetQuestline(line!.Type)?.CurrentQuestProgress ?? quest.Goal;
    }

    /// <summary>Whoever has a pet already only needs food for it.</summary>
    private PetDefinitionModel? FindPetInPen() => _petService.IsAnyPetSummoned()
        ? null
        : _petService.GetAllPetDefinitions().Find(pet => _stageProvider.TellOfPen(pet.ShardCurrency) is not null);

    private void OfferClaim(bool isShown, bool isDue, Action claim)
    {
        ClaimRewardButton.GameObject.SetActive(isShown);
        // A claim that is still running blocks this button as well, whichever row started it.
        ClaimRewardButton.Interactable = isDue && !_questlineService.IsClaiming;

        // Once claimed, it is grey until the reward has landed, but the task is done.
        ClaimRewardButton.DisabledButton?.OnClick.SetListener(null);
        // The hint is only for a task that is not done. A button that is grey because of a running
        // claim gets none, and the listener cleared above keeps an earlier hint from staying on a
        // reused row.
        if (!isDue)
            _tooltipHelper.SetDisabledTooltip(ClaimRewardButton, "QuestlineDiary.NotDone");
        ClaimRewardButton.OnClick.SetListener(() =>
        {
            // Requested before the claim goes out, so that it is in place when the loot arrives.
            _lootFeedbackService.SpawnLootFeedbackForNextRecievedLoot();
            // Greyed before the claim is sent, so that a second click cannot send it twice.
            ClaimRewardButton.Interactable = false;
            claim();
        });
    }
}
