using ORV.Objectives;

namespace ORV.Models;

/// <summary>One visit to a stage: what the server has put there, and what has become of it.</summary>
public sealed class StageModel : IModel, IDisposable
{
    public int Id { get; set; }
    public int Seed { get; set; }

    /// <summary>Null only in the empty model that the cache makes before any stage has arrived.</summary>
    public StageDefinitionModel Definition { get; set; } = null!;
    public List<PointOfInterestModel> PointsOfInterest { get; set; } = [];
    public List<HazardModel> Hazards { get; set; } = [];
    public List<EnemyGroupModel> EnemyGroups { get; set; } = [];
    public List<MonsterModel> DefeatedEnemies { get; set; } = [];
    public StageLootModel? StageLoot { get; set; }
    public KnowledgePointModel? KnowledgePoint { get; set; }

    /// <summary>The server counts lore for camps as well, where there is none to be found.</summary>
    public bool HasLoreLeft => KnowledgePoint is { Load: > 0 } && Definition.Type != Proto.StageDefinition.Type.CAMP;

    public int Deaths { get; set; }
    public List<StageObjective> Objectives { get; set; } = [];
    public CoopPartnerModel? CoopPartnerModel { get; set; }
    public List<InventoryItemModel> LastRecievedLootInventoryItems { get; set; } = [];

    public void Dispose()
    {
        foreach (var objective in Objectives)
            objective.Dispose();
    }
}
