/*
 * Builds a complete stage from the server's message: loot, points of interest, hazards, enemy
 * groups, knowledge, partner and objectives. The island supplies the definition, so its map must
 * hold the stage before the message arrives. Objectives are added once the stage exists, as their
 * handlers work on it. Only the finished stage is given to the island and the model cache, so an
 * exception on the way leaves the previous one current.
 */
using ORV.Objectives;
using ORV.Objectives.Handlers;
using ORV.Rules;
using static ORV.Objectives.StageObjective;

namespace ORV.Builder;

/// <summary>Makes a new model for each stage that the server sends, and makes it the current one.</summary>
public sealed class StageModelBuilder : BaseModelBuilder<StageModel>
{
    private const string DefaultLootType = "Default";

    private UpdateManager _updateManager = null!;
    private CoopPartnerConverter _partners = null!;

    [Inject]
    public void AfterInject(UpdateManager updateManager, CoopPartnerConverter partners)
    {
        _updateManager = updateManager;
        _partners = partners;
    }

    /// <summary>
    /// Throws the same exception type as GetObjectiveType when no handler exists for the type, and
    /// AddObjective relies on that to leave the objective out.
    /// </summary>
    public static ObjectiveHandler GetObjectiveHandler(
        ObjectiveType type, StageModel stage, ORVMessageBroker broker, ModelCache modelCache, UpdateManager updateManager) =>
        ObjectiveHandler.Create(type, stage, broker, modelCache, updateManager)
        ?? throw new ArgumentOutOfRangeException(nameof(type), $"Objective type not yet implemented: {type}");

    protected override void RegisterConverters() => RegisterConverter<Proto.Stage>(CreateStageModel);

    private StageModel CreateStageModel(Proto.Stage wire)
    {
        var island = GetOrInit<IslandModel>();
        var definition = island.GetStageDefinition(wire.id)
            ?? throw new KeyNotFoundException($"The island has no stage {wire.id}.");
        // Passed on as isImmortal: as long as the trader feature is locked, the partner is the
        // immortal companion.
        bool isTraderLocked = !FeatureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader);
        var stage = new StageModel
        {
            Id = wire.id,
            Seed = wire.seed,
            Definition = definition,
            Deaths = wire.deaths,
            StageLoot = CreateStageLootModel(wire, definition),
            PointsOfInterest = wire.pois.ConvertAll(CreatePointOfInterestModel),
            Hazards = wire.hazards.ConvertAll(CreateHazardModel),
            EnemyGroups = wire.enemies.ConvertAll(CreateEnemyGroupModel),
            KnowledgePoint = CreateKnowledgePointModel(wire, definition),
            CoopPartnerModel = wire.partner is null ? null : _partners.CreateCoopPartnerModel(wire.partner, isTraderLocked),
        };
        foreach (var objective in wire.objectives)
            AddObjective(stage, objective);

        island.SetStageModel(stage);
        ModelCache.Set(stage);
        return stage;
    }

    /// <summary>
    /// Region is copied from the definition, since the stage message supplies only the loot itself.
    /// </summary>
    private StageLootModel CreateStageLootModel(Proto.Stage wire, StageDefinitionModel definition) => new()
    {
        Type = DefaultLootType,
        Region = definition.Region,
        StageLoot = Records.ConvertLootListToInventoryItemList(wire.loot),
        Load = 1,
    };

    private KnowledgePointModel CreateKnowledgePointModel(Proto.Stage wire, StageDefinitionModel definition) => new()
    {
        Type = definition.KnowledgeType,
        Amount = wire.knowledge,
        RegionDefinition = Balancing.GetRegion(definition.Region),
        Load = 1,
    };

    /// <summary>
    /// The load comes from the server here, whereas stage loot and knowledge point start with a
    /// fixed load of 1.
    /// </summary>
    private PointOfInterestModel CreatePointOfInterestModel(Proto.Poi wire) => new()
    {
        Id = wire.id,
        Definition = Balancing.GetPoi(wire.definition),
        Load = wire.load,
        Loot = new(Records.ConvertLootListToInventoryItemList(wire.loot)),
    };

    private HazardModel CreateHazardModel(Proto.Hazard wire) =>
        new() { Id = wire.id, Definition = Balancing.GetHazard(wire.definition) };

    private EnemyGroupModel CreateEnemyGroupModel(Proto.EnemyGroup wire)
    {
        // The group is created before its enemies because each monster is given a reference to it;
        // the list is filled in afterwards.
        var group = new EnemyGroupModel { Level = wire.level, AiType = wire.ai, CombatPattern = wire.combat_pattern };
        group.Enemies = wire.enemies.ConvertAll(enemy => CreateEnemyModel(enemy, group));
        // The first enemy of the named type leads. If none has that type, the first one flagged as
        // leader does, and if there is none of those either, Leader is null.
        group.Leader = group.Enemies.Find(enemy => enemy.Definition.Type == wire.leader)
            ?? group.Enemies.Find(enemy => enemy.IsLeader);
        return group;
    }

    private MonsterModel CreateEnemyModel(Proto.Enemy wire, EnemyGroupModel group)
    {
        var definition = Balancing.GetEnemy(wire.definition);
        var loot = Records.ConvertLootToInventoryItemList(wire.loot);
        return new MonsterModel(wire.id, new GenericEnemyModel(definition), definition, loot, group, wire.leader);
    }

    /// <summary>An objective that the client cannot judge is left out; the stage can be played without it.</summary>
    private void AddObjective(StageModel stage, Proto.Objective wire)
    {
        // Type and handler are both found before Add runs, so a failure in either leaves the list
        // unchanged. Index counts only accepted objectives: if the second of three fails, the
        // third gets index 1. Any other kind of exception is not caught and stops the whole stage.
        try
        {
            var type = GetObjectiveType(wire.type);
            stage.Objectives.Add(new StageObjective
            {
                Type = type,
                Handler = GetObjectiveHandler(type, stage, MessageBroker, ModelCache, _updateManager),
                Index = stage.Objectives.Count,
                Count = wire.count,
                TargetDefinitionType = wire.target,
                Enabled = true,
                Status = ObjectiveStatus.Available,
            });
        }
        catch (ArgumentOutOfRangeException exception)
        {
            LoggingService.LogError(exception);
        }
    }

    /// <summary>
    /// The pet objective is mapped by hand before the general lookup is tried. An unknown type
    /// throws, which AddObjective turns into a log entry.
    /// </summary>
    internal static StageObjective.ObjectiveType GetObjectiveType(Proto.Objective.Type wire) =>
        wire == Proto.Objective.Type.FINISH_WITH_PET ? StageObjective.ObjectiveType.PetFinish
        : WireEnums.Find(wire, out StageObjective.ObjectiveType type) ? type
        : throw new ArgumentOutOfRangeException(nameof(wire), $"Received unkown objective type from backend: {wire}");
}
