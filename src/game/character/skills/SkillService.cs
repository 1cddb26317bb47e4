/*
 * Combines the skill definitions of the balancing data with the level, knowledge and learned ids
 * of the cached character. The queries read both afresh on each call, so their answers follow the
 * character without any refresh. LearnSkill is the method that changes state: it tests
 * CanLearnSkill, updates the character, passes the unlocks on to the camp and crafting services,
 * and then sends the request. The skill views use the queries to choose what they show.
 */
using ORV.Helpers;
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The rules of the skill tree: what can be learned, at which price, and what it unlocks.</summary>
public class SkillService
{
    /// <summary>
    /// Enum.GetValues builds a new array on each call, so the kinds are read once and kept for the
    /// price checks.
    /// </summary>
    private static readonly Proto.KnowledgeType[] KnowledgeTypes = Enum.GetValues<Proto.KnowledgeType>();

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private IEnumerable<SkillDefinition> Skills => _balancingService.GetAllSkills().Values;

    /// <summary>From then on knowledge buys nothing.</summary>
    public bool HasLearnedAllSkills => Skills.All(skill => HasLearnedSkill(skill.SkillId));

    /// <summary>In the order in which they come within reach. A skill that asks for no level is in no tier.</summary>
    public List<SkillDefinition> GetSkillsByTierId(int tierId) =>
        [.. Skills.Where(skill => skill.TierId == tierId && skill.LevelRequirement > 0).OrderBy(skill => skill.LevelRequirement)];

    /// <summary>
    /// Gives the first skill that lists the building's type, or null when no skill unlocks it.
    /// </summary>
    public SkillDefinition? GetRequiredSkill(BuildingDefinition building) =>
        Skills.FirstOrDefault(skill => skill.UnlockBuildings.Contains(building.Type));

    public SkillDefinition? GetRequiredSkill(RecipeDefinition recipe) =>
        Skills.FirstOrDefault(skill => skill.UnlockRecipes.Contains(recipe.Type));

    /// <summary>Leaves out what the data set lacks.</summary>
    public List<BuildingDefinition> GetUnlockedBuildings(SkillDefinition skill) =>
        [.. skill.UnlockBuildings.Select(_balancingService.GetModel().Buildings.GetValueOrDefault).OfType<BuildingDefinition>()];

    /// <inheritdoc cref="GetUnlockedBuildings"/>
    public List<RecipeDefinition> GetUnlockedRecipes(SkillDefinition skill) =>
        [.. skill.UnlockRecipes.Select(_balancingService.GetModel().Recipes.GetValueOrDefault).OfType<RecipeDefinition>()];

    public bool HasLearnedSkill(string skillId) => Character.SkillIds.Contains(skillId);

    /// <summary>
    /// Looks at the level alone. A learned skill normally passes too, which is why SkillCard asks
    /// for HasLearnedSkill first.
    /// </summary>
    public bool HasUnlockedSkill(string skillId) => HasRequiredLevelForSkill(skillId);

    /// <summary>
    /// An unknown id yields a null level, and comparing with null gives false, so such a skill
    /// stays out of reach. For a requirement of 5, level 4 fails and level 5 passes.
    /// </summary>
    public bool HasRequiredLevelForSkill(string skillId) =>
        Character.Level >= _balancingService.GetSkillDefinition(skillId)?.LevelRequirement;

    /// <summary>
    /// Each kind must be covered by itself. Owning 3 and 0 against a price of 2 and 1 fails on the
    /// second kind, although the sums are equal.
    /// </summary>
    public bool HasRequiredKnowledge(Knowledge owned, Knowledge cost) =>
        KnowledgeTypes.All(type => owned.GetAmount(type) >= cost.GetAmount(type));

    /// <summary>Asks for level and price only, not whether the skill is known already.</summary>
    public bool CanLearnSkill(string skillId) =>
        _balancingService.GetSkillDefinition(skillId) is { } skill
        && Character.Level >= skill.LevelRequirement
        && HasRequiredKnowledge(Character.Knowledge, skill.Knowledge);

    /// <summary>Does not publish the character.</summary>
    public virtual void LearnSkill(string skillId)
    {
        // An unknown id, too low a level or too little knowledge ends the call with nothing
        // changed and nothing sent. Passing the test also guarantees that the definition looked up
        // next exists.
        if (!CanLearnSkill(skillId))
            return;

        var skill = _balancingService.GetSkillDefinition(skillId)!;
        Character.SkillIds.Add(skillId);
        Character.Knowledge.Subtract(skill.Knowledge);
        _attributeService.ApplyModifier(Character, skill.Modifier, publishUpdate: false);
        foreach (var building in GetUnlockedBuildings(skill))
            _campService.UnlockBuilding(building);
        foreach (var recipe in GetUnlockedRecipes(skill))
            _craftingService.UnlockRecipe(recipe);
        _newsFeedService.RemoveSkillEntry(skill);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ScreenUnlock);
        // Sent last, when the local character already has the skill; no answer is awaited here.
        _messageBroker.Pub(RequestMapping.characterLearn(new Proto.EntityIdentifier { type = skill.SkillId }));
    }
}
