/*
 * Builds one card for each job definition of the chosen category, sorted by state, and rebuilds
 * them all when the jobs change or a tab is selected. Refresh joins definition, running job,
 * resources and building level into a JobEntry, and ShowState puts that on a JobSlot. Between
 * rebuilds, a timer that fires once a second runs ShowState again for the jobs under way, using
 * the pairs kept in _shown. A click reads the state from the same entry, so a job that has just
 * run out can be collected without a rebuild.
 */
using ORV.Helpers;
using static ORV.ResourceLinking.JobResourceLink;

namespace ORV.Views;

/// <summary>All jobs as cards: a click collects one, opens it, or tells which building it needs.</summary>
public sealed class JobsOverviewView : BaseView
{
    private const int MinimumSlots = 8;

    public TabHighlightComponent TabController = null!;
    public Button CloseButton = null!;
    public GameObject JobsPanel = null!;
    public HighlightTab AllTab = null!;
    public HighlightTab FoodTab = null!;
    public HighlightTab MaterialsTab = null!;
    public Text FriendAmountText = null!;
    public GameObject SlotTemplate = null!;
    public GameObject? EmptySlotTemplate;
    public Color AvailableFriendsColor = new(0.2f, 0.8f, 0.2f);
    public Color NoAvailableFriendsColor = new(1, 0.137f, 0.161f);

    [Inject] private readonly JobService _jobService = null!;
    [Inject] private readonly FriendListService _friendListService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// Holds the cards now in the panel. Refresh clears it together with the panel's children, so
    /// that the timer never writes to a destroyed card.
    /// </summary>
    private readonly List<(JobEntry Entry, JobSlot Slot)> _shown = [];
    private JobType _selectedCategory;

    public override void OnScreenShow()
    {
        Subscribe<JobsModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.JobsOverview))
            .BindModelChangeAction(_ => Refresh());
        // New friends change only the count, so the cards are left standing.
        Listen<FriendListModel>(_ => ShowFriendAmount());
        AllTab.SetAction(() => Select(JobType.All));
        FoodTab.SetAction(() => Select(JobType.Food));
        MaterialsTab.SetAction(() => Select(JobType.Materials));
        TabController.SelectTab(AllTab);
        CloseButton.GameObject.SetActive(true);
        Listen(TriggerType.OncePerSecondRealTime, UpdateTimers);

        // Whoever has played since the last job is free for the next, which only a new list tells.
        _friendListService.CheckAndRequestFriendlist();
    }

    public override void OnScreenMoveToBackground() => CloseButton.GameObject.SetActive(false);

    public override void OnScreenMoveToForeground() => CloseButton.GameObject.SetActive(true);

    private void Select(JobType category)
    {
        _selectedCategory = category;
        Refresh();
    }

    private void Refresh()
    {
        _instantiationService.DestroyAllChildren(JobsPanel);
        _shown.Clear();
        var entries = _balancingService.GetAllJobDefinitions().Select(CreateEntry)
            .Where(entry => _selectedCategory == JobType.All || entry.Resource.Category == _selectedCategory);
        // Sorting is stable: jobs of equal rank keep the order of their definitions.
        foreach (var entry in entries.Order())
        {
            var slot = _instantiationService.InstantiatePrefabAsChild(SlotTemplate, JobsPanel).RequireComponent<JobSlot>();
            slot.GameObject.Name = entry.Definition.Type;
            slot.SetText(Translate(entry.Resource.JobName));
            slot.SetAmountText(entry.Definition.ResultAmount);
            slot.SetSprite(entry.Resource.JobIcon);
            slot.Button.OnClick.AddListener(() => OnSlotClicked(entry, slot));
            ShowState(entry, slot);
            _shown.Add((entry, slot));
        }

        // Fills up to eight places, and beyond that to an even number: 5 jobs get 3 fillers, 8 get
        // none, 9 get 1. Without a template there are no fillers.
        int fillers = _shown.Count < MinimumSlots ? MinimumSlots - _shown.Count : _shown.Count % 2;
        for (int i = 0; i < fillers && EmptySlotTemplate.Exists(); i++)
            _instantiationService.InstantiatePrefabAsChild(EmptySlotTemplate, JobsPanel);
        ShowFriendAmount();
    }

    /// <summary>
    /// Takes a snapshot: the job and the lock stay as they are until the next Refresh, while the
    /// finished state is read live. A building at level 2 locks a job that asks for level 3. Each
    /// definition needs a resource link, since Refresh reads its name and icon without a null
    /// check.
    /// </summary>
    private JobEntry CreateEntry(JobDefinitionModel definition) => new(_jobService)
    {
        Definition = definition,
        Job = _jobService.FindJob(definition.Type),
        Resource = _links.Get<JobResourceLink>(definition.Type)!,
        IsLocked = _campService.GetBuildingLevel(_balancingService.GetBuildingDefinition(definition.BuildingDefinition))
            < definition.BuildingLevel,
    };

    private void ShowFriendAmount()
    {
        int available = _jobService.GetAllAvailableFriends().Count;
        var color = available > 0 ? AvailableFriendsColor : NoAvailableFriendsColor;
        // The colour tag opens in the first argument and closes in the second, so a translation
        // must keep them in that order, and what stands between them is coloured too. Channels are
        // cut to whole numbers: 0.2, 0.8, 0.2 becomes 33CC33.
        FriendAmountText.Value = LocalizationService.GetFormattedString(
            "JobsOverviewView.availablefriends",
            $"<color='#{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}'>{available}",
            $"</color> {ModelCache.Get<FriendListModel>().Friends.Count}");
    }

    private void UpdateTimers(float elapsed)
    {
        foreach (var (entry, slot) in _shown)
        {
            // Finished jobs count as in progress here, so the tick that reaches the end turns the
            // bar into the collect button. The card keeps its place until the next Refresh sorts
            // again.
            if (entry.InProgress)
                ShowState(entry, slot);
        }
    }

    private void ShowState(JobEntry entry, JobSlot slot)
    {
        int duration = entry.Definition.Duration;
        // Goes first because it shows the button again, which SetProgress below then hides for a
        // running job. A job under way is not drawn as locked, whatever its building's level.
        slot.SetLocked(entry.IsLocked && !entry.InProgress);
        slot.SetDone(entry.IsFinished);
        if (entry is { Job: { } job, IsFinished: false })
        {
            int elapsed = _jobService.GetSecondsElapsed(job);
            string left = LocalizationService.GetShortestPossibleTimeString(TimeSpan.FromSeconds(duration - elapsed));
            // The cast keeps the division from dropping the fraction: 150 of 600 seconds gives
            // 0.25, with 450 seconds left in the text.
            slot.SetProgress((float)elapsed / duration, left);
            return;
        }

        slot.SetProgress(1, "");
        slot.SetButtonText(entry.IsFinished
            ? Translate("JobsOverviewView.collect")
            : LocalizationService.GetShortTimeString(TimeSpan.FromSeconds(duration)));
    }

    private void OnSlotClicked(JobEntry entry, JobSlot slot)
    {
        // Finished is asked before locked, so a finished job can be collected even if its entry is
        // locked.
        if (entry is { IsFinished: true, Job: { } job })
        {
            _lootFeedbackService.SpawnLootFeedbackForNextRecievedLoot();
            _jobService.CollectJob(job);
        }
        else if (!entry.IsLocked)
        {
            UiService.Show(ScreenType.JobDetailPopup, entry);
        }
        else
        {
            _tooltipHelper.ShowJobTooltip(slot.Image.ScreenCenter, entry.Definition);
        }
    }

    /// <summary>
    /// A job as the screens see it. Finished ones sort first, then running ones, open ones, and the harder ones.
    /// </summary>
    public sealed class JobEntry(JobService jobService) : IComparable<JobEntry>
    {
        public required JobDefinitionModel Definition { get; init; }
        public JobModel? Job { get; set; }
        public required JobResourceLink Resource { get; init; }
        public bool IsLocked { get; init; }

        public bool InProgress => Job is not null;

        /// <summary>
        /// Tests for equality, so it relies on GetSecondsElapsed not counting past the duration:
        /// with 600 seconds, 599 is still running and 600 is finished.
        /// </summary>
        public bool IsFinished => Job is not null && jobService.GetSecondsElapsed(Job) == Definition.Duration;

        /// <summary>
        /// Tuples compare from left to right and false sorts before true, hence the negated flags;
        /// locked jobs come last. The level is negated to put high ones first: of two open jobs,
        /// level 5 (-5) precedes level 3 (-3).
        /// </summary>
        private (bool, bool, bool, int) Rank => (!IsFinished, !InProgress, IsLocked, -Definition.JobLevel);

        public int CompareTo(JobEntry? other) => other is null ? 1 : Rank.CompareTo(other.Rank);
    }
}
