/*
 * Draws one building's popup and starts its upgrade, paid in materials or gems. OnScreenShow
 * stores the building and its active offer, binds the buttons and calls UpdatePopupData, which
 * picks one of three layouts: gem price, build button or missing skill. Those two fields feed the
 * drawing and the click handlers, so they must be set before either runs. While an offer runs, a
 * tick each second checks it; once it is over, the field is cleared and the popup is drawn again
 * at the regular price. Building, upgrading or buying closes the popup.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>What a building's levels bring, and what the next one takes: materials, gems or a skill.</summary>
public sealed class BuildPopupView : BaseDataView<BuildingDefinition>
{
    public Text BuildingName = null!;
    public Text DescriptionText = null!;
    public Image BuildingImage = null!;
    public LevelPips BuildingLevels = null!;
    public GameObject LevelSection = null!;
    public GameObject PremiumHud = null!;
    public Text FunctionText = null!;
    public GameObject FunctionInfoPanel = null!;
    public ObjectPool FunctionItemContainer = null!;
    public GameObject JobsInfoPanel = null!;
    public ObjectPool JobsItemContainer = null!;
    public GameObject MaterialsSection = null!;
    public RequiredMaterialsComponent MaterialsComponent = null!;

    /// <summary>Shown where parts are made on the way: what that uses up would otherwise be gone without a word.</summary>
    public GameObject PartsSection = null!;
    public Text PartsText = null!;
    public GameObject SkillSection = null!;
    public Text SkillText = null!;
    public GameObject CompleteSection = null!;
    public Button LearnSkillButton = null!;
    public ClickableDisabledButton BuildButton = null!;
    public ClickableDisabledButton UpgradeButton = null!;
    public Button CloseButton = null!;
    public Button PremiumButton = null!;
    public Text PremiumButtonCostText = null!;
    public GameObject OriginalPremiumCost = null!;
    public Text OriginalPremiumCostText = null!;
    public GameObject DiscountBadge = null!;
    public Text DiscountBadgeText = null!;
    public GameObject OfferTimer = null!;
    public Text OfferTimerText = null!;
    public CurrencyHudView PremiumCurrencyHud = null!;

    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly PaymentOfferService _paymentOfferService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private BuildingDefinition _building = null!;
    /// <summary>
    /// Null means that there is no offer, or that it ran out while the popup was open. The price,
    /// the discount badge and the way a purchase is made all follow from it.
    /// </summary>
    private PaymentBuildingOffer? _offer;

    /// <summary>
    /// Asked of the camp service at each read and not stored, so a redraw uses the level of that
    /// moment.
    /// </summary>
    private int Level => _campService.GetBuildingLevel(_building);

    /// <summary>
    /// Without an offer this is the regular price. A result below 1 means that gems are not the way
    /// to pay, and UpdatePopupData turns to materials or the skill.
    /// </summary>
    private int PremiumPrice => _campService.GetRequiredPremium(_building, _offer);

    public override void OnScreenHide() => PremiumCurrencyHud.HideView();

    public void OnBuildClick()
    {
        // UpdatePopupData shows the build buttons only for an unlocked building, so getting here
        // with a locked one is treated as a programming error and not as a player's choice.
        if (!_campService.IsUnlocked(_building))
            throw new InvalidOperationException($"Building {_building.Type} is not unlocked.");

        _campService.UpgradeBuildingWithResources(_building);
        Close();
    }

    public void OnPremiumButtonClicked()
    {
        // While an offer runs, this compares against the offer's price. With too few gems the
        // click does nothing and the popup stays open.
        if (!_currencyService.HasEnoughPremium(PremiumPrice))
            return;

        if (_offer is null)
        {
            _campService.UpgradeBuildingWithPremium(_building);
            Close();
            return;
        }

        // An offer is bought through the payment service, which reports to OnPurchaseComplete.
        // With the button off, a second click cannot start the same offer again.
        PremiumButton.Interactable = false;
        _paymentOfferService.PurchasePremiumOffer(_offer, OnPurchaseComplete);
    }

    public void Close() => UiService.Hide(ScreenType.BuildPopup);

    protected override void OnScreenShow(BuildingDefinition? viewData)
    {
        _building = viewData ?? throw new ArgumentNullException(nameof(viewData));
        _offer = _paymentOfferService.GetActiveBuildingOffer(_building);
        Subscribe<UiService>()
            .BindButton(CloseButton, Close)
            .BindButton(BuildButton, OnBuildClick)
            .BindButton(UpgradeButton, OnBuildClick)
            .BindButton(PremiumButton, OnPremiumButtonClicked)
            .BindButton(LearnSkillButton, OpenSkillsPopup);
        PremiumCurrencyHud.ShowView();
        UpdatePopupData();
        // Must follow the first draw, because UpdatePopupData hides the timer section.
        if (_offer is not null)
            EnableOfferTimer();
    }

    private void UpdatePopupData()
    {
        BuildingName.Value = Translate($"Buildings.Type_{_building.Type}");
        DescriptionText.Value = Translate($"Buildings.Description_{_building.Type}");
        BuildingImage.Sprite = _campService.GetSpriteForNextBuildingLevel(_building);
        BuildingLevels.Show(Level, _building.MaxLevel);

        // The branches below only switch their own elements on, so leftovers of an earlier draw
        // have to go first. After an offer ends, this is what takes away its badge, old price and
        // timer.
        DisableViewElements();
        // Gems are checked before the lock: a building with a gem price shows neither the build
        // buttons nor the required skill.
        bool costsGems = PremiumPrice >= 1;
        if (costsGems)
            SetPremiumPrice();
        else if (_campService.IsUnlocked(_building))
            SetBuildButtons();
        else
            SetRequiredSkill();

        // Both sections get a value on each draw, so DisableViewElements leaves them out. At level
        // 3 of 3 the complete section shows and the materials do not; at level 2 of 3 it is the
        // other way round, unless the level costs gems.
        CompleteSection.SetActive(Level >= _building.MaxLevel);
        MaterialsSection.SetActive(Level < _building.MaxLevel && !costsGems);
        if (!costsGems)
            MaterialsComponent.DisplayRequiredMaterials(_building);

        // Job buildings list their jobs in place of a function. For the others the function list
        // is filled only if its panel is shown.
        if (_building.Category == BuildingCategory.Job)
            SetJobInfo();
        else if (SetFunctionInfoVisibility())
            SetFunctionInfo();
    }

    private void DisableViewElements()
    {
        ReadOnlySpan<GameObject> elements =
        [
            LearnSkillButton.GameObject, BuildButton.GameObject, PremiumButton.GameObject, UpgradeButton.GameObject,
            PremiumHud, PartsSection, SkillSection, LevelSection, DiscountBadge, OriginalPremiumCost, OfferTimer,
        ];
        foreach (var element in elements)
            element.SetActive(false);
    }

    private void SetPremiumPrice()
    {
        PremiumHud.SetActive(true);
        PremiumButton.GameObject.SetActive(true);
        // Undoes the switch-off in OnPremiumButtonClicked, which could otherwise last into a later
        // showing.
        PremiumButton.Interactable = true;
        PremiumButtonCostText.Value = $"{PremiumPrice}";
        if (_offer is null)
            return;

        DiscountBadge.SetActive(true);
        DiscountBadgeText.Value = LocalizationService.GetFormattedString("BuildPopupScreen.DiscountPercentage", _offer.Discount);
        OriginalPremiumCost.SetActive(true);
        // Asked without the offer, the service gives the full price to set beside the reduced one.
        OriginalPremiumCostText.Value = $"{_campService.GetRequiredPremium(_building)}";
    }

    private void SetBuildButtons()
    {
        LevelSection.SetActive(true);
        // Level 0 means not built yet and takes the build button; from level 1 on it is the
        // upgrade button. At the maximum level the chosen one stays hidden as well.
        var button = Level == 0 ? BuildButton : UpgradeButton;
        button.GameObject.SetActive(Level < _building.MaxLevel);
        button.Interactable = _campService.IsMaterialAvailable(_building);
        _tooltipHelper.SetDisabledTooltip(button, "InventoryPopupScreen.NotEnoughMaterials");

        var used = _campService.GetMaterialsForMissingParts(_building);
        // The note on used-up materials appears only when the player can build now and parts would
        // be made on the way.
        PartsSection.SetActive(button.Interactable && used.Count > 0);
        PartsText.Value = LocalizationService.GetFormattedString(
            "BuildPopupScreen.MadeFrom",
            string.Join(", ", used.Select(material => $"{material.Count} × {Translate($"Items.Type_{material.Type}")}")));
    }

    private void SetRequiredSkill()
    {
        LearnSkillButton.GameObject.SetActive(true);
        if (_skillService.GetRequiredSkill(_building) is not { } skill)
            return;

        SkillSection.SetActive(true);
        SkillText.Value = $"{Translate("BuildPopupScreen.RequiresSkill")} {Translate($"Skills.Name_{skill.SkillId}")}";
    }

    private void OpenSkillsPopup()
    {
        if (_skillService.GetRequiredSkill(_building) is { } skill)
            UiService.Show(ScreenType.SkillsPopup, skill);
    }

    private void SetJobInfo()
    {
        FunctionInfoPanel.SetActive(false);
        JobsInfoPanel.SetActive(true);
        var jobs = _balancingService.GetAllJobDefinitions().Where(job => job.BuildingDefinition == _building.Type);
        // A job counts as unlocked from its own level on: in a building of level 2, jobs of levels
        // 1 and 2 are unlocked and one of level 3 is not.
        JobsItemContainer.Show<JobListItem, JobDefinitionModel>(jobs.OrderBy(job => job.BuildingLevel), (item, job) =>
        {
            var link = _links.Get<JobResourceLink>(job.Type, showWarningOnFallback: false)!;
            item.Init(job.BuildingLevel, link.JobIcon, Translate(link.JobName), Level >= job.BuildingLevel);
        });
    }

    private bool SetFunctionInfoVisibility()
    {
        JobsInfoPanel.SetActive(false);
        // Both conditions must hold to hide the panel: a crafting building with several levels
        // still shows it, and so does another category with a single level.
        FunctionInfoPanel.SetActive(_building is not { Category: BuildingCategory.Crafting, MaxLevel: 1 });
        return FunctionInfoPanel.ActiveSelf;
    }

    private void SetFunctionInfo()
    {
        FunctionText.Value = $"{Translate($"BuildingCategory.Function_{_building.Category}")}:";
        var icon = _links.Get<BuildingResourceLink>(_building.Type)?.FunctionIcon;
        FunctionItemContainer.Show<BuildingFunctionListItem, int>(
            Enumerable.Range(1, _building.MaxLevel), (item, level) =>
                item.Init(level, icon, DescribeGain(level), Level >= level));
    }

    /// <summary>What the level adds to the one before; a pen names the rank that it allows.</summary>
    private string DescribeGain(int level)
    {
        // Function holds running totals, so the gain is the difference to the level before: totals
        // of 10 and 25 give +10 and then +15, with a percent sign for crafting. Level 1 has
        // nothing to subtract, and a pet building shows its value of 25 as it stands.
        int gain = _building.Levels[level].Function;
        if (level > 1 && _building.Category != BuildingCategory.Pet)
            gain -= _building.Levels[level - 1].Function;
        if (_building.Category != BuildingCategory.Crafting)
            return $"+{gain}";
        return gain == 0 ? Translate("BuildingCategory.EnablesMoreRecipes") : $"+{gain}%";
    }

    private void OnPurchaseComplete(bool success)
    {
        if (success && _offer is not null)
            _campService.UpgradeBuildingWithPremium(_building, _offer);
        // Runs after a failed purchase too, so the popup does not stay open with its premium
        // button switched off.
        Close();
    }

    private void EnableOfferTimer()
    {
        OfferTimer.SetActive(true);
        Listen(TriggerType.OncePerSecondRealTime, UpdatePerSecond);
        // Called once by hand so that the time is there before the first tick. An offer that is
        // already over is dropped right here.
        UpdatePerSecond(0);
    }

    private void UpdatePerSecond(float elapsed)
    {
        // The tick is not stopped when the offer is cleared, so later calls have to end here.
        if (_offer is null)
            return;

        if (!_offer.IsRunningOffer(_timeManager.GetCurrentServerTime()))
        {
            DisableOfferAndShowRegularPrice();
            return;
        }

        OfferTimerText.Value = _paymentOfferService.DescribeEnd(_offer.Product);
    }

    private void DisableOfferAndShowRegularPrice()
    {
        // Must be cleared before the redraw, which takes the price and the badge from this field.
        _offer = null;
        UpdatePopupData();
    }
}
