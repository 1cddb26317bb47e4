/*
 * Fills the level-up popup when it is shown: it marks the screen as seen, works out the level from
 * which to celebrate, and derives the water reward, the skill card and the attribute gains from
 * the span between that level and the present one. InitUnlockedSkill must run before
 * InitLearnableSkills, which reads the skill back from the card to leave it out of its count. Both
 * ways out, closing and learning, go through SaveAndClose, which saves the character and unloads
 * the screen; OnScreenHide lets go of the portrait.
 */
using ORV.Helpers;
using ORV.Models.Embedded;
using ORV.Tools;

namespace ORV.Views;

/// <summary>Celebrates a new level: what it gives, and the skill that it brings within reach or nearer.</summary>
public sealed class CharacterLevelUpView : BaseView
{
    /// <summary>
    /// Also the order on the screen, since Intersect keeps the order of its first sequence.
    /// </summary>
    private static readonly ModifierType[] ModifiersToShow =
        [ModifierType.Perception, ModifierType.Attack, ModifierType.Toughness, ModifierType.Defense, ModifierType.MaxHitPoints];

    public Text NewLevelText = null!;
    public Button Close = null!;
    public ObjectPool StatsLayoutGroup = null!;
    public ItemRewardSlot WaterRewardSlot = null!;
    public SkillCard SkillCard = null!;

    /// <summary>On the card, once its level is reached.</summary>
    public TextMeshLocalization SkillSignText = null!;
    public Text UnlockedText = null!;
    public Text NewSkillNameText = null!;
    public Button LearnButton = null!;

    /// <summary>Counts the other skills that can be learned at once, whichever level has brought them.</summary>
    public Text LearnableText = null!;

    /// <summary>Holds all that tells of the skill.</summary>
    public GameObject CardBg = null!;

    public LivePortrait PlayerImage = null!;
    public Button PlayerCamButton = null!;

    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly SkillService _skillService = null!;

    public override void OnScreenShow()
    {
        Subscribe<UiService>()
            .BindButton(Close, SaveAndClose)
            .BindButton(LearnButton, OnLearnSkillClicked)
            .BindButton(PlayerCamButton, SwitchCombatStance);
        // Saved on opening, not on closing, so that a game which quits while the popup is open
        // does not find the flag still set.
        var shown = ModelCache.Get<LevelUpModel>();
        shown.HasLevelUpScreenToShow = false;
        _configurationService.SaveXml(shown);

        var character = ModelCache.Get<CharacterModel>();
        // A stored level counts if it is above zero and below the present one; otherwise a single
        // level is celebrated. At level 7, a stored 4 gives 4, while 0 or 7 gives 6.
        int levelBefore = shown.LevelCelebratedBefore is > 0 and var level && level < character.Level
            ? level
            : character.Level - 1;
        WaterRewardSlot.SetValue(
            _balancingService.GetModel().WaterLevelUpReward * (character.Level - levelBefore),
            isPercentage: false, showArrow: false);
        SetTooltip(WaterRewardSlot, "CharacterLevelUpView.WaterTooltipTitle", "CharacterLevelUpView.WaterTooltipDescription");
        NewLevelText.Value = $"{character.Level}";
        InitUnlockedSkill(character, levelBefore);
        InitLearnableSkills();
        InitGainedModifiers(character, levelBefore);
        PlayerImage.ShowPlayer(playVictoryAnimation: true);
    }

    public override void OnScreenActive() => _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.RewardingJingle);

    public override void OnScreenHide() => PlayerImage.Clear();

    /// <summary>Several levels at once may bring several skills: the first is shown, and the note counts them.</summary>
    private void InitUnlockedSkill(CharacterModel character, int levelBefore)
    {
        // Skills above the present level stay in the list, so the card can announce the next one.
        // Going from 4 to 7 with skills at 5, 7 and 9 shows the one at 5 and counts 2; with 9
        // alone it shows that one, counts 0 and says Next. With none above the old level, the card
        // is hidden.
        var skills = _balancingService.GetAllSkills().Values.Where(skill => skill.LevelRequirement > levelBefore).ToList();
        var skill = skills.MinBy(skill => skill.LevelRequirement);
        CardBg.SetActive(skill is not null);
        if (skill is null)
            return;

        NewSkillNameText.Value = Translate(SkillCard.SkillsLocaPrefix + skill.SkillId);
        SkillCard.Initialize(skill, cardName: "", character, showNewBadge: true);
        SkillSignText.Locakey =
            _skillService.CanLearnSkill(skill.SkillId) ? "CharacterLevelUpView.InReach" : "CharacterLevelUpView.LacksLore";
        SkillSignText.UpdateText();
        UnlockedText.Value = skills.Count(skill => skill.LevelRequirement <= character.Level) switch
        {
            0 => Translate("CharacterLevelUpView.Next"),
            1 => Translate("CharacterLevelUpView.Unlocked"),
            var count => LocalizationService.GetFormattedString("CharacterLevelUpView.UnlockedSeveral", count),
        };
    }

    private void InitLearnableSkills()
    {
        string? shown = SkillCard.GetSkillDefinition()?.SkillId;
        int count = _balancingService.GetAllSkills().Keys.Count(skill =>
            skill != shown && _skillService.CanLearnSkill(skill) && !_skillService.HasLearnedSkill(skill));
        LearnableText.GameObject.SetActive(count > 0);
        LearnableText.Value = LocalizationService.GetCountedStringFormatted("CharacterLevelUpView.Learnable", count);
    }

    private void InitGainedModifiers(CharacterModel character, int levelBefore)
    {
        // At level 1 the level before would be 0, so it is raised to 1 and the level is compared
        // with itself.
        var gain = BaseAt(character.Level).Diff(BaseAt(Math.Max(1, levelBefore)));
        var icons = _resourceLinkingService.GetAttributeResourceLink();
        var raised = ModifiersToShow.Intersect(gain.GetUsedModifierTypes()).Where(type => Amount(type) > 0);
        StatsLayoutGroup.Show<ItemRewardSlot, ModifierType>(raised, (slot, type) =>
        {
            slot.Initialize(icons?.GetIcon(type), Amount(type), type.IsFactorPercentage(), brightBackground: false);
            SetTooltip(slot, type.GetModifierNameLoca(), type.GetModifierDescriptionLoca());
        });

        // A factor of 1.05 becomes 5 for the percentage display, and one of 1 becomes 0, which the
        // filter above drops; other types show their plain difference.
        float Amount(ModifierType type) => type.IsFactorPercentage() ? (gain.Get(type) - 1) * 100 : gain.Get(type);
    }

    private Modifier BaseAt(int level) => _balancingService.GetLevelDefinition(level).AttributeBase;

    private void SetTooltip(ItemRewardSlot slot, string titleKey, string descriptionKey) => slot.SetClickAction(
        () => _tooltipHelper.ShowSimpleTextTooltip(slot.Transform.Position, Translate(titleKey), Translate(descriptionKey)));

    /// <summary>
    /// Proxy is null when no figure is shown, and the click then does nothing.
    /// </summary>
    private void SwitchCombatStance() => PlayerImage.Proxy?.TogglePlayerCombatStance();

    private void OnLearnSkillClicked()
    {
        // Taken from the card while the screen is still loaded.
        var skill = SkillCard.GetSkillDefinition();
        SaveAndClose();
        if (skill is not null)
            UiService.Show(ScreenType.SkillsPopup, skill);
    }

    private void SaveAndClose()
    {
        _configurationService.SaveCharacter();
        UiService.Unload(ScreenType.LevelUp);
    }
}
