/*
 * Builds the model records for levels, regions, points of interest, hazards, milestones,
 * buildings, jobs, skills, quests and questlines from their wire records. FillTables calls
 * CreateLevel in a loop of its own and hands most of the others to Fill, which sets Type from the
 * wire key after the create step, so no method here sets it. The static methods need nothing but
 * the wire record. Those for buildings and questlines are instance methods because CreateMaterials
 * looks up their items in the model, so the item table must be full before they run.
 */
using static ORV.Builder.WireValues;
using static ORV.Models.BalancingModel;

namespace ORV.Builder;

public sealed partial class BalancingConverter
{
    private static LevelDefinition CreateLevel(Proto.LevelDefinition wire) =>
        new() { Id = wire.level, RequiredExperience = wire.required_exp, AttributeBase = CreateModifier(wire.attributes) };

    private static RegionDefinitionModel CreateRegion(Proto.RegionDefinition wire) => new()
    {
        WaterCosts = wire.water_cost,
        AdditionalKnowledgeChance = wire.additional_knowledge_chance,
        Experience = wire.exp,
        RankingPoints = wire.ranking_points_per_knowledge,
        KnowledgePoint = wire.knowledge_point,
        FarmableFromStoryProgress = wire.farmable_from_story_progress,
    };

    /// <summary>
    /// The wire carries at most one required item as a text, the model a list: "" becomes an empty
    /// list, "rope" becomes ["rope"]. The key is not looked up here, so an unknown one passes
    /// unnoticed at this point.
    /// </summary>
    private static PoiDefinition CreatePoi(Proto.PoiDefinition wire) => new()
    {
        Load = wire.load,
        RequiredItems = wire.required_item.Length == 0 ? [] : [wire.required_item],
        ConsumeItem = wire.consume_item,
        RequiredSkill = wire.required_skill,
        InjuryBuff = wire.injury_buff,
        InjuryChance = wire.injury_chance,
        Experience = wire.exp,
        RankingPoints = wire.ranking_points,
    };

    private static HazardDefinition CreateHazard(Proto.HazardDefinition wire) => new()
    {
        Load = wire.load,
        CoolDown = wire.cooldown,
        InitialTrigger = wire.initial_trigger,
        InjuryBuff = wire.injury_buff,
        InjuryChance = wire.injury_chance,
        Damage = wire.damage,
    };

    private static JourneyMilestoneDefinitionModel CreateMilestone(Proto.JourneyMilestoneDefinition wire) =>
        new() { JourneyPointCost = wire.journey_point_cost, StoryRequirement = wire.story_requirement };

    private BuildingDefinition CreateBuilding(Proto.BuildingDefinition wire)
    {
        // A category without a namesake in the model becomes Crafting, and ToModel logs nothing
        // about it.
        var building = new BuildingDefinition { Category = wire.category.ToModel(), MaxLevel = wire.max_level };
        foreach (var level in wire.levels)
        {
            // Keyed by the level number, not by the position in the list. If two entries carry
            // level 3, the later one replaces the earlier.
            building.Levels[level.level] = new BuildingDefinition.BuildingLevel
            {
                Function = level.function,
                Premium = level.premium,
                Materials = CreateMaterials(level.ingredients),
            };
        }

        return building;
    }

    private static JobDefinitionModel CreateJob(Proto.JobDefinition wire) => new()
    {
        BuildingDefinition = wire.building_definition ?? "",
        BuildingLevel = wire.building_level,
        Duration = wire.duration,
        JobLevel = wire.job_level,
        ResultAmount = wire.result_amount ?? "",
        WorkerCount = wire.worker_count,
    };

    /// <summary>
    /// The wire type ends up in two places: in SkillId here and in Type by Fill. A null type gives
    /// an empty SkillId only for a moment, since Fill then throws for the missing key.
    /// </summary>
    private static SkillDefinition CreateSkill(Proto.SkillDefinition wire) => new()
    {
        SkillId = wire.type ?? "",
        TierId = wire.tier,
        LevelRequirement = wire.level_requirement,
        Knowledge = CreateKnowledge(wire.knowledge_requirement),
        Modifier = CreateModifier(wire.modifier),
        UnlockBuildings = [.. wire.unlock_buildings],
        UnlockRecipes = [.. wire.unlock_recipes],
    };

    /// <summary>
    /// Levels may come in any order: 3, 1, 2 is stored as 1, 2, 3. OrderBy leaves the wire's own
    /// list as it was.
    /// </summary>
    private static QuestDefinition CreateQuest(Proto.QuestDefinition wire) => new()
    {
        QuestType = wire.type,
        Daily = wire.daily,
        MaxLevel = wire.max_level,
        Levels = [.. wire.levels.OrderBy(level => level.level)],
        UnlockedByFeature = wire.unlocked_by_feature,
    };

    /// <summary>
    /// An absent date becomes the Unix epoch through ToDate, not null. The quests keep the order of
    /// the wire's list; their Order value is copied but not sorted by.
    /// </summary>
    private QuestlineDefinitionModel CreateQuestline(Proto.QuestlineDefinition wire) => new()
    {
        Name = wire.type ?? "",
        AvailableFrom = ToDate(wire.availableFrom),
        AvailableTo = ToDate(wire.availableTo),
        IsActive = wire.isActive,
        IsRepeatable = wire.isRepeatable,
        MinLevel = wire.minLevel,
        Prequel = wire.prequel,
        Sequel = wire.sequel,
        Reward = CreateMaterials(wire.reward),
        Quests = wire.quests.ConvertAll(CreateQuestlineQuest),
    };

    private QuestlineQuestModel CreateQuestlineQuest(Proto.QuestlineQuest wire) => new()
    {
        LocaId = wire.locaId ?? "",
        QuestType = wire.type,
        Condition = wire.condition,
        WaitForTrigger = wire.waitForTrigger,
        Goal = wire.goal,
        Order = wire.order,
        Reward = CreateMaterials(wire.reward),
    };
}
