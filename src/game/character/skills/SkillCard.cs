using ORV.Proto;
using SkillDefinition = ORV.Models.BalancingModel.SkillDefinition;

namespace ORV.Views;

/// <summary>A skill's card: its picture and price, and whether it is out of reach, can be learned, or is known.</summary>
public sealed class SkillCard : Component
{
    public const string SkillsLocaPrefix = "Skills.Name_";

    public Color SufficientResourcesColor;
    public Color InsufficientResourcesColor;

    /// <summary>In the order of the kinds of knowledge; each holds a text.</summary>
    public GameObject[] KnowledgeCosts = [];

    public Text RequiredLevelText = null!;
    public Text AlreadyUnlockedText = null!;
    public Text CardNameText = null!;
    public GameObject LayerLocked = null!;
    public GameObject LayerUnlocked = null!;
    public GameObject LayerAvailable = null!;

    /// <summary>Grey while the player lacks the knowledge that the skill costs.</summary>
    public CanvasGroup LearnSign = null!;
    public GameObject IsNewBadge = null!;
    public Image BackgroundImage = null!;

    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    private SkillDefinition? _skillDefinition;

    /// <summary>Available means that the level is reached; unlocked, that the skill is learned.</summary>
    public enum CardState { Locked, Available, Unlocked }

    public void Initialize(SkillDefinition skill, string cardName, CharacterModel character, bool showNewBadge)
    {
        _skillDefinition = skill;
        var state = GetCardState(skill.SkillId);
        CardNameText.Value = cardName;
        foreach (var type in Enum.GetValues<KnowledgeType>())
        {
            // What is paid already is no longer a price.
            int required = state == CardState.Unlocked ? 0 : skill.Knowledge.GetAmount(type);
            UpdateKnowledgeCosts(KnowledgeCosts[(int)type], required, character.Knowledge.GetAmount(type));
        }

        AlreadyUnlockedText.Value = _localizationService.GetTranslation("SkillScreen.AlreadyUnlocked");
        RequiredLevelText.Value = _localizationService.GetFormattedString("SkillScreen.Level", skill.LevelRequirement);
        BackgroundImage.Sprite = GetSkillBackground(skill.SkillId);
        ShowLayer(state);
        LearnSign.Greyscale = _skillService.CanLearnSkill(skill.SkillId) ? 0 : 1;
        IsNewBadge.SetActive(state == CardState.Available && showNewBadge);
    }

    /// <summary>None shows the bare card.</summary>
    public void ShowLayer(CardState? state)
    {
        LayerLocked.SetActive(state == CardState.Locked);
        LayerAvailable.SetActive(state == CardState.Available);
        LayerUnlocked.SetActive(state == CardState.Unlocked);
        BackgroundImage.Greyscale = state == CardState.Locked ? 1 : 0;
    }

    public CardState GetCardState(string skillId) =>
        _skillService.HasLearnedSkill(skillId) ? CardState.Unlocked
        : _skillService.HasUnlockedSkill(skillId) ? CardState.Available
        : CardState.Locked;

    public Sprite? GetSkillBackground(string skillId) => _resourceLinkingService.Get<SkillResourceLink>(skillId)?.Background;

    public SkillDefinition? GetSkillDefinition() => _skillDefinition;

    public void RemoveNewBadge() => IsNewBadge.SetActive(false);

    private void UpdateKnowledgeCosts(GameObject slot, int required, int available)
    {
        slot.SetActive(required > 0);
        var amount = slot.GetComponentInChildren<Text>(includeInactive: true)!;
        amount.Value = $"{required}";
        amount.Color = available < required ? InsufficientResourcesColor : SufficientResourcesColor;
    }
}
