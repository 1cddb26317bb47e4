/*
 * Lists the kinds of pets and shows the selected one with the actions it allows. OnScreenLoad
 * fetches the pets' resources first; OnScreenShow then binds the buttons, picks the equipped pet
 * and fixes the order of the list. From there changes drive the screen: a new stable redraws the
 * list and the details, a changed character redraws just the shards and buttons. The click
 * handlers call PetService and leave the redrawing to those events. _selectedPet is shared by
 * nearly all of it, so it must be set before details or buttons are updated.
 */
using ORV.Helpers;
using ORV.Views.ItemSearch;

namespace ORV.Views;

/// <summary>Every kind of pet, owned or not, with the buttons that summon, rank up, take along and revive it.</summary>
public sealed class PetsOverviewView : BaseView
{
    private static readonly Color UnequipColor = new(0.54f, 0, 0);

    public PetDetails Details = null!;
    public Toggle RankTabToggle = null!;
    public Toggle StatsTabToggle = null!;
    public GameObject StatsTab = null!;
    public GameObject RankTab = null!;
    public ObjectPool PetListItemPool = null!;
    public ToggleGroup PetListItemToggle = null!;
    public Button CloseButton = null!;
    public ClickableDisabledButton UnlockPetButton = null!;
    public Text EquipPetButtonText = null!;
    public ClickableDisabledButton EquipPetButton = null!;
    public Image EquipPetButtonImage = null!;
    public Button EquipPetDisabledButton = null!;
    public ClickableDisabledButton UpgradePetButton = null!;
    public Text UpgradePetBuildingRequiredText = null!;
    public Button UpgradePetDisabledButton = null!;
    public Button RevivePremiumButton = null!;
    public ItemSearchButton SearchShardsButton = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// Starts as the equipped pet, or null, in which case filling the list selects its first entry.
    /// </summary>
    private PetDefinitionModel? _selectedPet;

    // Kept while the screen is open, so that no pet takes another's place between two clicks.
    private List<PetDefinitionModel> _order = [];

    private PetDefinitionModel Selected => _selectedPet ?? throw new InvalidOperationException("There are no pets.");
    /// <summary>
    /// Looked up anew at each use, so it follows the stable; null while the selected pet is not
    /// summoned.
    /// </summary>
    private PetModel? Owned => _petService.GetPet(Selected.Type);

    /// <summary>In the middle of an expedition, pets are neither swapped nor trained.</summary>
    private bool IsAway => _stageService.IsExploring;

    /// <summary>The figures of all pets come with their links.</summary>
    public override IEnumerator<Wait> OnScreenLoad()
    {
        // Counts the requests still open. Each adds one before it is sent, so an answer that comes
        // at once is counted correctly too.
        int missing = 0;
        foreach (var definition in _petService.GetAllPetDefinitions())
        {
            missing++;
            _resourceLinkingService.GetInCoroutine<PetResourceLink>(definition.Type, _ => missing--);
        }
        // Ends at once when there are no pets; otherwise each request has to answer.
        yield return Wait.Until(() => missing == 0);
    }

    public override void OnScreenShow()
    {
        Details.PetExpBar.InitView();
        // The toggles are set before they are bound, so the tab is shown by a direct call as well.
        RankTabToggle.IsOn = true;
        StatsTabToggle.IsOn = false;
        ShowTab(isRankTab: true);
        // The stats toggle reports its value reversed, so both toggles can share ShowTab, whose
        // argument means the rank tab. Reviving takes an owned pet for granted, which holds
        // because its button shows only for a dead one.
        Subscribe<UiService>()
            .BindButton(CloseButton, Close)
            .BindButton(UnlockPetButton, () => _petService.SummonPet(Selected))
            .BindButton(EquipPetButton, ToggleEquipped)
            .BindButton(EquipPetDisabledButton, ExplainEquip)
            .BindButton(UpgradePetButton, () => _petService.UpgradePet(Selected.Type))
            .BindButton(UpgradePetDisabledButton, ExplainUpgrade)
            .BindButton(RevivePremiumButton, () => _petService.RevivePet(Owned!, informBackend: true))
            .BindToggle(RankTabToggle, ShowTab)
            .BindToggle(StatsTabToggle, ShowTab, reverseOutput: true);
        _tooltipHelper.SetDisabledTooltip(UnlockPetButton, "Pets.UpgradeNotPossibleMissingShards_Description");
        // Selection and order are both read by OnStableChanged, so they have to be in place before
        // the subscription below.
        _selectedPet = _petService.GetEquippedPet()?.Definition;
        _order = SortPets();
        Subscribe<PetStableModel>().BindModelChangeAction(OnStableChanged).Finish();
        Listen<CharacterModel>(OnCharacterChanged);
        // Opens the session that OnScreenHide ends; the two events belong together.
        MessageBroker.Pub(new StartModifierBlimpSessionEvent());
    }

    public override void OnScreenHide()
    {
        // The middle of the screen in whole units: 1080 by 1921 gives 540 and 960.
        MessageBroker.Pub(new EndModifierBlimpSessionAndShowEvent(new Vector3(Vector2.Truncate(World.ScreenSize / 2), 0)));
        Details.Clear();
    }

    private void OnStableChanged(PetStableModel stable)
    {
        // The list goes first, because filling it selects a pet when none is equipped, and
        // Selected throws without one.
        UpdatePetDefinitionList();
        ShowPetDetails(Selected);
    }

    /// <summary>The shards may have changed.</summary>
    private void OnCharacterChanged(CharacterModel character)
    {
        // The list and the portrait are left as they are, as this can happen often without a
        // change to the pet.
        Details.ProgressSlider.SetProgress();
        UpdateButtons();
    }

    /// <summary>
    /// Compares the tuple from its first value on, with true before false. A pet that can be
    /// unlocked now leads even one of rank 5; then come summoned pets by rank, and the shards
    /// settle what is still equal.
    /// </summary>
    private List<PetDefinitionModel> SortPets() =>
    [
        .. _petService.GetAllPetDefinitions().OrderByDescending(definition => (
            _petService.CanUnlock(definition),
            _petService.IsPetSummoned(definition.Type),
            _petService.GetPet(definition.Type)?.Rank ?? 0,
            _petService.GetAmountOfPetShards(definition))),
    ];

    private void UpdatePetDefinitionList() =>
        PetListItemPool.Show<PetListItem, PetDefinitionModel>(_order, (item, definition) =>
        {
            // Takes effect at the first entry at most, and only when no pet was equipped on
            // opening.
            _selectedPet ??= definition;
            item.GameObject.Name = definition.Type;
            item.Toggle.Group = PetListItemToggle;
            // Set silently, because a reused item may still hold the handler of an earlier Init,
            // which would call ShowPetDetails while the list is being filled.
            item.Toggle.SetWithoutNotify(definition.Type == _selectedPet.Type);
            var link = _resourceLinkingService.Get<PetResourceLink>(definition.Type);
            item.Init(definition, ShowPetDetails, link, _petService.GetPet(definition.Type));
        });

    private void ShowPetDetails(PetDefinitionModel definition)
    {
        // Comes first, since UpdateButtons works on the selected pet and not on the argument.
        _selectedPet = definition;
        int needed = _petService.GetShardsForNextRank(definition);
        SearchShardsButton.Init(new(ItemSearchItemData.ItemSearchType.Currency, definition.ShardCurrency, needed));
        // Placed after Init to have the last word: at the highest rank there are no more shards to
        // look for.
        if (_petService.IsPetMaxRank(definition))
            SearchShardsButton.GameObject.SetActive(false);
        Details.Show(definition);
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        var pet = Owned;
        bool isEquipped = _petService.IsPetEquipped(pet);
        bool canRankUp = _petService.CanPetRankUp(pet);
        // Enough shards and still no rank-up is taken to mean that a building is missing; the hint
        // then stands in for the upgrade button.
        bool needsBuilding = !canRankUp && _petService.HasEnoughCurrencyToRankUp(pet);
        EquipPetButtonText.Value = Translate(isEquipped ? "Pets.Unequip" : "Pets.Equip");
        EquipPetButtonImage.Color = isEquipped ? UnequipColor : Color.White;
        UpgradePetBuildingRequiredText.GameObject.SetActive(needsBuilding);
        // Which buttons show depends on the pet: unlock when it is not owned, equip and upgrade
        // when it is alive, revive when it is dead. On an expedition, equip and upgrade stay
        // visible but cannot be used.
        Offer(UnlockPetButton, pet is null, _petService.CanUnlock(Selected));
        Offer(UpgradePetButton, pet is { Alive: true } && !needsBuilding && !_petService.IsPetMaxRank(pet), canRankUp && !IsAway);
        Offer(EquipPetButton, pet is { Alive: true }, !IsAway);
        Offer(RevivePremiumButton, pet is { Alive: false }, isUsable: true);

        // Visibility and usability are separate, so a button can stay in view while it is
        // disabled.
        static void Offer(Button button, bool isShown, bool isUsable)
        {
            button.GameObject.SetActive(isShown);
            button.Interactable = isUsable;
        }
    }

    private void ShowTab(bool isRankTab)
    {
        RankTab.SetActive(isRankTab);
        StatsTab.SetActive(!isRankTab);
    }

    private void ToggleEquipped()
    {
        // Taking a pet along closes the screen, while leaving it behind keeps the screen open for
        // another choice.
        if (_petService.IsPetEquipped(Selected.Type))
        {
            _petService.UnequipPet(Selected.Type, notifyBackend: true);
            return;
        }

        _petService.EquipPet(Selected.Type, notifyBackend: true);
        Close();
    }

    private void ExplainEquip() =>
        Explain(EquipPetDisabledButton, "Pets.EquipNotPossible_Headline", "Pets.EquipNotPossible_Description");

    /// <summary>
    /// Reasons are tried in order: the expedition first, then the building when the shards suffice,
    /// and last the missing shards. On an expedition with too few shards, the player reads about
    /// the expedition.
    /// </summary>
    private void ExplainUpgrade() => Explain(
        UpgradePetDisabledButton,
        "Pets.UpgradeNotPossible_Headline",
        IsAway ? "Pets.EquipNotPossible_Description"
        : _petService.HasEnoughCurrencyToRankUp(Owned) ? "Pets.UpgradeNotPossible_Description"
        : "Pets.UpgradeNotPossibleMissingShards_Description");

    private void Explain(Button button, string headlineKey, string textKey) =>
        _tooltipHelper.ShowSimpleTextTooltip(button.Transform.Position, Translate(headlineKey), Translate(textKey));

    private void Close() => UiService.Hide(ScreenType.PetOverview);
}
