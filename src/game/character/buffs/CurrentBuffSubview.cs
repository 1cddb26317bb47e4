using ORV.Helpers;

namespace ORV.Views;

/// <summary>The details of the selected buff, with its two cures: an item, or premium currency.</summary>
public sealed class CurrentBuffSubview : Component
{
    public const string BuffTranslationCategory = "Buffs.";
    public const string ItemsTranslationCategory = "Items.Type_";

    public Text BuffName = null!;
    public Text PremiumCostValue = null!;
    public Text HealedWithText = null!;
    public Image BuffCategoryIcon = null!;
    public Image HealedWithIcon = null!;
    public ClickableDisabledButton HealButton = null!;
    public Button PremiumHealButton = null!;
    public GameObject HealedWithContainer = null!;
    public GameObject HealItemAvailableCheck = null!;
    public BuffStatsSubView BuffStats = null!;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public StageBuffModel? CurrentBuffModel { get; private set; }

    public void SetBuff(StageBuffModel buff)
    {
        CurrentBuffModel = buff;
        var link = _resourceLinkingService.Get<BuffResourceLink>(buff.BuffDef.Type);
        BuffName.Value = _localizationService.GetTranslation(BuffTranslationCategory + buff.BuffDef.Type);
        BuffCategoryIcon.Sprite = link?.CategoryIcon;
        SetItemHealingOptions(buff.BuffDef.RemoveItem);
        SetPremiumHealingOptions(buff.BuffDef.PremiumCosts);
        GameObject.SetActive(true);
        BuffStats.Init(buff.BuffDef, link?.Icon, _resourceLinkingService.GetAttributeResourceLink());
    }

    public void HideBuffDetails() => GameObject.SetActive(false);

    private void SetItemHealingOptions(string cure)
    {
        HealedWithContainer.SetActive(cure.Length > 0);
        SetHealingContentVisiblity(_inventoryService.InventoryContainsItem(cure, _modelCache.Get<InventoryModel>()));
        if (cure.Length == 0)
            return;

        HealedWithIcon.Sprite = _resourceLinkingService.Get<ItemIconsResourceLink>(cure)?.GetIcon();
        HealedWithText.Value = _localizationService.GetTranslation(ItemsTranslationCategory + cure);
        _tooltipHelper.SetTooltipFormatted(HealButton, "BuffScreen.NoCure", HealedWithText.Value);
    }

    private void SetPremiumHealingOptions(int cost)
    {
        PremiumHealButton.GameObject.SetActive(cost != 0);
        PremiumCostValue.Value = $"{cost}";
    }

    private void SetHealingContentVisiblity(bool hasCure)
    {
        HealButton.Interactable = hasCure;
        HealItemAvailableCheck.SetActive(hasCure);
    }
}
