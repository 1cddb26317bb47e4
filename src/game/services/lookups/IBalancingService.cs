/*
 * Declares how game-design definitions are looked up: by a string type, by level number, or as
 * whole lists. The return types tell callers where to expect null: a buff, a skill and the recipe
 * for an item may be absent, while the other look-ups are declared to give a value.
 */
using ORV.Helper;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The look-ups into the game-design data that most of the game needs.</summary>
public interface IBalancingService
{
    PoiDefinition GetPoiDefinition(string type);

    PetDefinitionModel GetPetDefinition(string type);

    EnemyDefinition GetEnemyDefinition(string type);

    HazardDefinition GetHazardDefinition(string type);

    ItemDefinition GetItemDefinition(string type);

    RoleDefinition GetRoleDefinition(string type);

    CombatActionDefinition GetCombatActionDefinition(string type);

    /// <summary>
    /// The key may be null too, so an optional buff type can be passed on unchecked; the result
    /// still needs a test.
    /// </summary>
    BuffDefinition? GetBuffDefinition(string? type);

    BuildingDefinition GetBuildingDefinition(string type);

    SerializableDictionary<string, SkillDefinition> GetAllSkills();

    List<QuestDefinition> GetAllQuestDefinitions();

    QuestDefinition GetQuestDefinition(string type);

    QuestDefinition GetQuestDefinition(Proto.QuestType type);

    List<QuestlineDefinitionModel> GetAllQuestlineDefinitions();

    SkillDefinition? GetSkillDefinition(string type);

    LevelDefinition GetLevelDefinition(int level);

    int GetMaxLevel();

    StanceDefinition GetStanceDefinition(string type);

    RegionDefinitionModel GetRegionDefinition(string type);

    RecipeDefinition GetRecipeDefinition(string type);

    List<JourneyMilestoneDefinitionModel> GetAllMilestoneDefinitions();

    JobDefinitionModel GetJobDefinition(string type);

    List<JobDefinitionModel> GetAllJobDefinitions();

    DailyLoginDefinition GetDailyLoginDefinitionOfMonth(string type);

    /// <summary>
    /// Unlike GetRecipeDefinition, this one declares null as a possible answer.
    /// </summary>
    RecipeDefinition? GetRecipeForItemDefinition(string type);
}
