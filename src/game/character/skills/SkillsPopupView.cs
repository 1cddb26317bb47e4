/*
 * Shows a skill's picture, texts and rewards, and below them either the note that it is learned or
 * its price with the learn button. OnScreenShow rebuilds all of this from the skill it is given,
 * using SkillService for the state and the unlocks. A click on the learn button closes the popup,
 * opens the unlock screen and then has SkillService learn the skill. The price is read once per
 * showing and does not follow later changes of the character.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One skill with what it unlocks and costs, and the button that learns it.</summary>
public sealed class SkillsPopupView : BaseDataView<SkillDefinition>
{
    public Image CardImage = null!;

    /// <summary>In the order of the kinds of knowledge.</summary>
    public RequiredKnowledgeSlot[] KnowledgeSlots = [];

    public Text CardName = null!;
    public GameObject RewardContainer = null!;
    public GameObject RewardTemplate = null!;
    public GameObject ItemWithRarityTemplate = null!;
    public GameObject AlreadyUnlocked = null!;
    public GameObject SkillCosts = null!;
    public Text Description = null!;
    public ClickableDisabledButton LearnButton = null!;
    public Button CloseButton = null!;
    /// <summary>
    /// Passed on as the scale of the item tiles only; building tiles keep the size of their
    /// template.
    /// </summary>
    public Vector3 ListItemSize = new(0.67f);

    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    protected override void OnScreenShow(SkillDefinition? viewData)
    {
        var skill = viewData ?? throw new ArgumentNullException(nameof(viewData));
        Subscribe<UiService>()
            .BindButton(CloseButton, ui => ui.Hide(ScreenType.SkillsPopup))
            .BindButton(LearnButton, () => OnLearnButtonClicked(skill));
        CardImage.Sprite = _resourceLinkingService.Get<SkillResourceLink>(skill.SkillId)?.Background;
        ShowRewards(skill);
        CardName.Value = Translate(SkillCard.SkillsLocaPrefix + skill.SkillId);
        Description.Value = LocalizationService.GetTranslationInQuotes($"Skills.Description_{skill.SkillId}");

        // One flag drives both looks: the note replaces price and button, so the two are not seen
        // together. ShowPrice is skipped for a learned skill, as its slots are hidden with their
        // parent.
        bool isLearned = _skillService.HasLearnedSkill(skill.SkillId);
        AlreadyUnlocked.SetActive(isLearned);
        SkillCosts.SetActive(!isLearned);
        LearnButton.GameObject.SetActive(!isLearned);
        if (!isLearned)
            ShowPrice(skill);
    }

    private void ShowRewards(SkillDefinition skill)
    {
        // The screen can be shown again for another skill, so the tiles of the last one go first.
        _instantiationService.DestroyAllChildren(RewardContainer);
        foreach (var building in _skillService.GetUnlockedBuildings(skill))
        {
            string nameKey = SkillBuildingUnlock.BuildingLocaPrefix + building.Type;
            var tile = AddReward<SkillRewardSubView>(RewardTemplate);
            tile.Init(_campService.GetSpriteForCurrentBuildingLevel(building), Translate(nameKey));
            _tooltipHelper.SetTooltip(tile.Button, nameKey);
        }

        // Take(1) gives one tile per recipe, for its first result, and none for a recipe without
        // results. Indexing with [0] would throw on the empty list.
        foreach (var item in _skillService.GetUnlockedRecipes(skill).SelectMany(recipe => recipe.Result.Take(1)))
        {
            var tile = AddReward<InventoryItemSlot>(ItemWithRarityTemplate);
            var look = new InventoryItemSlot.ScreenData
            {
                BackgroundType = InventoryItemSlot.ItemBackground.Square,
                PlayAnimation = false,
                ShowItemName = true,
                Scale = ListItemSize,
            };
            // The count is fixed at 1: the tile stands for the recipe, not for the amount that it
            // yields.
            tile.Init(item.ItemDefinition, look, count: 1);
            tile.SetClickAction(() => UiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(item.ItemDefinition)));
        }
    }

    private T AddReward<T>(GameObject template)
        where T : Component => _instantiationService.InstantiatePrefabAsChild(template, RewardContainer).RequireComponent<T>();

    private void ShowPrice(SkillDefinition skill)
    {
        var owned = ModelCache.Get<CharacterModel>().Knowledge;
        foreach (var type in Enum.GetValues<Proto.KnowledgeType>())
        {
            // The enum value is the index, so the array needs a slot for each kind, in enum order.
            // A shorter array throws here.
            var slot = KnowledgeSlots[(int)type];
            // A kind that costs nothing is hidden. Its slot is still filled, which does no more
            // than set values on a hidden object.
            slot.GameObject.SetActive(skill.Knowledge.GetAmount(type) > 0);
            slot.Init(type, skill.Knowledge.GetAmount(type), owned.GetAmount(type));
        }

        LearnButton.Interactable = _skillService.CanLearnSkill(skill.SkillId);
        // The level is named first as the obstacle. With level 4, a requirement of 5 and too
        // little knowledge, the tooltip speaks of the level; from level 5 on it speaks of
        // knowledge.
        if (_skillService.HasRequiredLevelForSkill(skill.SkillId))
            _tooltipHelper.SetDisabledTooltip(LearnButton, "SkillPopupScreen.NotEnoughKnowledgePoints");
        else
            _tooltipHelper.SetTooltipFormatted(LearnButton, "SkillPopupScreen.RequiredLevel", skill.LevelRequirement);
    }

    private void OnLearnButtonClicked(SkillDefinition skill)
    {
        UiService.Hide(ScreenType.SkillsPopup);
        // Shown before the skill is learned. SkillUnlockView waits a frame before it draws the
        // card again, and LearnSkill has run by then, so the card appears without a price.
        UiService.Show(ScreenType.SkillUnlock, skill);
        _skillService.LearnSkill(skill.SkillId);
    }
}
