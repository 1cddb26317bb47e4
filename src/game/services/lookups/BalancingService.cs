using ORV.Helper;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Finds definitions in the current game-design data, and saves each data set that arrives.</summary>
/// <remarks>Definitions are handed out live and shared; only the level definition is a copy.</remarks>
public class BalancingService : IBalancingService
{
    private ModelCache _modelCache = null!;
    private ConfigurationService _configurationService = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache, ORVMessageBroker messageBroker, ConfigurationService configurationService)
    {
        _modelCache = modelCache;
        _configurationService = configurationService;
        messageBroker.Sub<BalancingModel>(OnModelChanged);
    }

    public BalancingModel GetModel() => _modelCache.Get<BalancingModel>();

    public PoiDefinition GetPoiDefinition(string type) => GetModel().GetPoi(type);

    public PetDefinitionModel GetPetDefinition(string type) => GetModel().GetPet(type);

    public EnemyDefinition GetEnemyDefinition(string type) => GetModel().GetEnemy(type);

    public HazardDefinition GetHazardDefinition(string type) => GetModel().GetHazard(type);

    public ItemDefinition GetItemDefinition(string type) => GetModel().GetItem(type);

    public ItemQualityDefinition GetItemQualityDefinition(string type) => GetModel().GetItemQuality(type);

    public RoleDefinition GetRoleDefinition(string type) => GetModel().GetRole(type);

    public CombatActionDefinition GetCombatActionDefinition(string type) => GetModel().GetCombatAction(type);

    public TraderDefinition GetTraderDefinition(string type) => GetModel().GetTrader(type);

    public FriendErrandDefinition GetFriendErrandDefinition(string type) => GetModel().GetFriendErrand(type);

    public BuildingDefinition GetBuildingDefinition(string type) => GetModel().GetBuilding(type);

    public StanceDefinition GetStanceDefinition(string type) => GetModel().GetStance(type);

    public RegionDefinitionModel GetRegionDefinition(string type) => GetModel().GetRegion(type);

    public RecipeDefinition GetRecipeDefinition(string type) => GetModel().GetRecipe(type);

    public JobDefinitionModel GetJobDefinition(string type) => GetModel().GetJob(type);

    public DailyLoginDefinition GetDailyLoginDefinitionOfMonth(string type) => GetModel().GetDailyLogin(type);

    /// <summary>No type means no buff.</summary>
    public BuffDefinition? GetBuffDefinition(string? type) => string.IsNullOrEmpty(type) ? null : GetModel().GetBuff(type);

    public CurrencyDefinition GetCurrencyDefinition(string type) => GetModel().GetCurrency(type);

    public PerkDefinition GetPerkDefinition(string type) => GetModel().GetPerk(type);

    /// <summary>
    /// An unknown type is logged and gives null, so callers have to check the result.
    /// </summary>
    public SkillDefinition? GetSkillDefinition(string type)
    {
        if (!GetModel().Skills.TryGetValue(type, out var skill))
            LoggingService.LogError($"Key was not found in balancing data: {type}");
        return skill;
    }

    /// <summary>
    /// Unlike GetSkillDefinition, an unknown type gives null without a log entry.
    /// </summary>
    public FreemiumDefinition? GetFreemiumDefinition(string type) => GetModel().Freemiums.GetValueOrDefault(type);

    /// <summary>An item that nothing yields gets a search without sources.</summary>
    public ItemSearchDefinition GetItemSearchDefinition(string type) =>
        GetModel().ItemSearchs.GetValueOrDefault(type) ?? new() { Definition = type, ItemSearchEntrydefinitions = [] };

    public QuestDefinition GetQuestDefinition(string type) => GetModel().GetQuest(type);

    /// <summary>
    /// The name of the enum member is the key in the data, so renaming a member breaks its lookup.
    /// </summary>
    public QuestDefinition GetQuestDefinition(Proto.QuestType type) => GetQuestDefinition(type.ToString());

    public QuestlineDefinitionModel GetQuestlineDefinition(string type) => GetModel().GetQuestline(type);

    /// <summary>A copy that the caller may change; levels beyond the last get the last.</summary>
    public LevelDefinition GetLevelDefinition(int level) => GetModel().GetLevel(level);

    /// <summary>The first recipe that produces the item.</summary>
    public RecipeDefinition? GetRecipeForItemDefinition(string type) =>
        GetModel().Recipes.Values.FirstOrDefault(recipe => recipe.Result.Any(result => result.ItemDefinition.Type == type));

    /// <summary>
    /// Chests are stored inside their families, so this searches the families one after another and
    /// takes the first match, or null if no family has the type.
    /// </summary>
    public MysteryChestDefinition? FindMysteryChestDefinition(string type) =>
        GetModel().MysteryChestFamilies.Values.SelectMany(family => family.Chests).FirstOrDefault(chest => chest.Type == type);

    /// <summary>
    /// The result has the length and order of the types; a type given twice yields its definition
    /// twice.
    /// </summary>
    public ItemDefinition[] GetItemDefinitions(string[] types) => Array.ConvertAll(types, GetItemDefinition);

    /// <summary>
    /// Hands out the model's dictionary itself, so adding or removing an entry would change the
    /// data for every other reader.
    /// </summary>
    public SerializableDictionary<string, SkillDefinition> GetAllSkills() => GetModel().Skills;

    /// <summary>
    /// As in the list methods below, the list is built anew at each call and may be sorted or cut,
    /// but the definitions in it are shared with the model.
    /// </summary>
    public List<QuestDefinition> GetAllQuestDefinitions() => [.. GetModel().Quests.Values];

    public List<QuestlineDefinitionModel> GetAllQuestlineDefinitions() => [.. GetModel().QuestLineDefinitions.Values];

    public List<JobDefinitionModel> GetAllJobDefinitions() => [.. GetModel().JobDefinitions.Values];

    public List<PerkDefinition> GetAllPerkDefinitions() => [.. GetModel().Perks.Values];

    public List<PetDefinitionModel> GetAllPetDefinitions() => [.. GetModel().PetDefinitions.Values];

    /// <summary>The cheapest first.</summary>
    public List<JourneyMilestoneDefinitionModel> GetAllMilestoneDefinitions() =>
        [.. GetModel().JourneyMilestones.Values.OrderBy(milestone => milestone.JourneyPointCost)];

    public int GetMaxLevel() => GetModel().MaxLevel;

    public int GetPremiumKnowledgePrice() => GetModel().CostPremiumKnowledge;

    /// <summary>
    /// The price grows with each death in the stage: at WaterCosts of 20, three deaths cost 60, and
    /// none cost 0.
    /// </summary>
    public int GetReviveCosts(CharacterModel model, StageModel stageModel) =>
        stageModel.Deaths * GetRegionDefinition(stageModel.Definition.Region).WaterCosts;

    /// <summary>The price of one more loot opening, counted from 0; nothing beyond the list.</summary>
    public int GetExtraLootInStage(int index) =>
        index < GetModel().CostAdditionalLoot.Count ? GetModel().CostAdditionalLoot[index] : 0;

    /// <summary>
    /// The count serves directly as the index, so 0 completed objectives read entry 0. The data
    /// needs an entry for each count that can occur, because there is no default here as there is
    /// in GetExtraLootInStage.
    /// </summary>
    public float GetJourneyPointsMultiplier(int completedObjectivesCount) =>
        GetModel().JourneyPointMultiplier[completedObjectivesCount];

    /// <summary>
    /// Saves the model that came with the message instead of asking the cache, so it does not
    /// matter whether the cache already holds the new one.
    /// </summary>
    private void OnModelChanged(BalancingModel model) => _configurationService.SaveBinary(model);
}
