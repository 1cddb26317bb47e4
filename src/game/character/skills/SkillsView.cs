/*
 * Keeps one selected tier and draws its skills through a pool of cards. Choosing a tab sets the
 * tier, scrolls to the start and clears that tier's news, while a change of the character redraws
 * the cards of the same tier in place. A change of the news feed updates only the badges on the
 * tabs. A click on a card opens SkillsPopupView, and what is learned there comes back as a change
 * of the character.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.NewsFeedUpdateModel;

namespace ORV.Views;

/// <summary>The skills of one tier as cards, beside the knowledge that pays for them.</summary>
public sealed class SkillsView : BaseView
{
    public ObjectPool Panel = null!;
    public Button BackButton = null!;
    public Button CloseButton = null!;
    public Button MoreButton = null!;
    public HighlightTab Tier1Tab = null!;
    public HighlightTab Tier2Tab = null!;
    public HighlightTab Tier3Tab = null!;
    public Text AnimalKnowledgeText = null!;
    public Text PlantKnowledgeText = null!;
    public Text AncientKnowledgeText = null!;
    public Text TechnologyKnowledgeText = null!;
    public Text ElementalKnowledgeText = null!;
    public TabHighlightComponent TabController = null!;
    public ScrollArea SkillCardScrollContainer = null!;

    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;

    /// <summary>
    /// Outlives a single drawing, so that an update of the character knows which tier to show.
    /// </summary>
    private int _selectedTier = 1;

    /// <summary>
    /// Pairs each tab with its tier number in one place; both the click actions and the badges loop
    /// over it. A further tier needs an entry here.
    /// </summary>
    private (int Tier, HighlightTab Tab)[] Tabs => [(1, Tier1Tab), (2, Tier2Tab), (3, Tier3Tab)];

    public override void OnScreenShow()
    {
        // The names are keys below Knowledge in the character model, and each must match its text
        // field.
        Subscribe<CharacterModel>().For("Knowledge")
            .Bind(AnimalKnowledgeText, "Animal")
            .Bind(PlantKnowledgeText, "Plant")
            .Bind(AncientKnowledgeText, "Ancient")
            .Bind(TechnologyKnowledgeText, "Technology")
            .Bind(ElementalKnowledgeText, "Elemental")
            .Finish();
        Listen<CharacterModel>(UpdateSkillCards);
        Subscribe<NewsFeedModel>().BindModelChangeAction(OnNewsFeedModelChanged).Finish();
        Subscribe<UiService>()
            .BindButton(CloseButton, ui => ui.Hide(ScreenType.Skills))
            .BindButton(BackButton, BackToProfile)
            .BindButton(MoreButton, ui => ui.Show(ScreenType.KnowledgeShopScreen));
        // Each pass has its own tier variable, so every action keeps its own number. The actions
        // are in place before the first tab is selected below.
        foreach (var (tier, tab) in Tabs)
            tab.SetAction(() => UpdateSkillCards(tier));
        TabController.SelectTab(Tier1Tab);
    }

    private void UpdateSkillCards(int tier)
    {
        _selectedTier = tier;
        SkillCardScrollContainer.HorizontalPosition = 0;
        // The cards have to be drawn before the news entries are removed, because InitCard asks
        // the news feed whether a skill is new. The other way round, the badges would be gone
        // before anyone saw them.
        UpdateSkillCards(ModelCache.Get<CharacterModel>());
        _newsFeedService.RemoveEntries(tier, [NewsFeedUpdateType.SkillUnlocked]);
    }

    /// <summary>
    /// Also runs on its own when the character changes; it leaves the scroll position and the news
    /// entries alone.
    /// </summary>
    private void UpdateSkillCards(CharacterModel character)
    {
        Panel.Show<SkillCard, SkillDefinition>(
            _skillService.GetSkillsByTierId(_selectedTier), (card, skill) => InitCard(skill, character, card));
        // The way to the knowledge shop disappears once every skill is learned, in all tiers and
        // not just the one shown.
        MoreButton.GameObject.SetActive(!_skillService.HasLearnedAllSkills);
    }

    private void InitCard(SkillDefinition skill, CharacterModel character, SkillCard card)
    {
        bool isNew = ModelCache.Get<NewsFeedModel>().IsSkillNew(skill.SkillId);
        card.Initialize(skill, Translate(SkillCard.SkillsLocaPrefix + skill.SkillId), character, isNew);
        var onClick = card.RequireComponent<Button>().OnClick;
        // The listener is set, not added, since a card from the pool may have served another skill
        // before. It captures this skill and card.
        onClick.SetListener(() =>
        {
            card.RemoveNewBadge();
            UiService.Show(ScreenType.SkillsPopup, skill);
        });
    }

    private void OnNewsFeedModelChanged(NewsFeedModel news)
    {
        // Entries whose skill is not in the balancing data are dropped from the model itself. The
        // loop below relies on this when it reads TierId without a null check.
        news.UnlockedSkills.RemoveAll(entry => Find(entry) is null);
        foreach (var (tier, tab) in Tabs)
            tab.IsNewBadge?.SetActive(news.UnlockedSkills.Exists(entry => Find(entry)!.TierId == tier));

        SkillDefinition? Find(NewsFeedUpdateModel entry) => _balancingService.GetSkillDefinition(entry.DefinitionType);
    }

    private void BackToProfile()
    {
        UiService.Hide(ScreenType.Skills);
        UiService.Show(ScreenType.Profile);
    }
}
