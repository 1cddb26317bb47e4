/*
 * Fills a stage card in one pass from Init: the provider resolves the source to a stage, and small
 * helpers set headline, icon and probability from it. The source itself is kept for the tap, which
 * passes it to the trip service. The picture depends on the type of the sought thing, not on the
 * stage.
 */
using static ORV.Models.BalancingModel;
using static ORV.Views.ItemSearch.ItemSearchItemData;

namespace ORV.Views.ItemSearch;

/// <summary>A stage where the sought thing is found, with how likely that is and what the way there costs.</summary>
public sealed class SearchItemEntryStage : BaseSearchItemEntry
{
    public InventoryItemSlot InventoryItemSlot = null!;
    public Image Icon = null!;
    public Sprite BlueprintIcon = null!;
    public GameObject BossRoot = null!;
    public Text BossText = null!;
    public Text CostAmountText = null!;
    public Image WaterCostIcon = null!;
    public Image CoopCoinsCostIcon = null!;
    public Text StageIdText = null!;
    public Text ProbabilityText = null!;
    public Slider ProbabilitySlider = null!;
    public Image SliderImage = null!;
    public Color LowSliderColor;
    public Color MidSliderColor;
    public Color HighSliderColor;
    public Color AwesomeSliderColor;

    [Inject] private readonly ItemSearchStageProvider _provider = null!;
    [Inject] private readonly ItemSearchTrip _trip = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        var stage = _provider.RequireStage(source);
        SetHeadline(stage);
        SetIcon(itemData);
        SetProbability(source.Probability);
        // CoopOnly shows one of the two cost icons and hides the other, so both calls must use
        // opposite values.
        CoopCoinsCostIcon.GameObject.SetActive(stage.CoopOnly);
        WaterCostIcon.GameObject.SetActive(!stage.CoopOnly);
        CostAmountText.Value = $"{_provider.GetWaterCostForItemSearch(source)}";
        LeadTo(() => _trip.Propose(source));
    }

    private void SetHeadline(StageDefinitionModel stage)
    {
        StageIdText.Value = _islandMapService.GetStageNameTranslation(stage);
        // The stage type decides whether the label shows at all, while CoopOnly decides its
        // wording; the text is therefore set even when the label is hidden.
        BossRoot.SetActive(stage.Type == Proto.StageDefinition.Type.STORY);
        BossText.Value = _localizationService.GetTranslation(
            stage.CoopOnly ? "CoopChallengeInfoPopup.ChallengeStage" : "StageInfoPopup.BossStage");
    }

    private void SetIcon(ItemSearchItemData sought)
    {
        string key = sought.ItemSearchDefinition;
        // Either the plain icon or the item tile is visible, never both. The key is looked up as
        // an item only for the Item type, because for other types it names a currency, a knowledge
        // type or a recipe.
        Icon.GameObject.SetActive(sought.Type != ItemSearchType.Item);
        InventoryItemSlot.GameObject.SetActive(sought.Type == ItemSearchType.Item);
        // The count of 0 passes through CountContents, and the tile hides its stack number for any
        // result below 2.
        if (sought.Type == ItemSearchType.Item)
            InventoryItemSlot.Init(_balancingService.GetItemDefinition(key), new() { PlayAnimation = false }, count: 0);
        // For an item this assigns the blueprint sprite too, which has no visible effect because
        // the icon was hidden above.
        Icon.Sprite = sought.Type switch
        {
            ItemSearchType.Currency => _links.Get<CurrencyResourceLink>(key)?.CurrencyIcon,
            ItemSearchType.Knowledge => _links.Get<KnowledgeResourceLink>(key)?.IconBig,
            _ => BlueprintIcon,
        };
    }

    /// <summary>
    /// The argument is a step from 0 to 3, not a percentage: 2 fills three quarters of the slider
    /// and takes the High colour and text. Any other number empties the slider but keeps the Low
    /// colour and text.
    /// </summary>
    private void SetProbability(int probability)
    {
        (ProbabilitySlider.Value, SliderImage.Color, string key) = probability switch
        {
            0 => (0.25f, LowSliderColor, "ItemSearch.Probability_Low"),
            1 => (0.5f, MidSliderColor, "ItemSearch.Probability_Mid"),
            2 => (0.75f, HighSliderColor, "ItemSearch.Probability_High"),
            3 => (1f, AwesomeSliderColor, "ItemSearch.Probability_Awesome"),
            _ => (0f, LowSliderColor, "ItemSearch.Probability_Low"),
        };
        ProbabilityText.Value = _localizationService.GetTranslation(key);
    }
}
