using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>Something that the server has put into a stage.</summary>
public abstract class AbstractPoiModel
{
    public bool IsAssignedToGameObject { get; set; }
}

/// <summary>Something in a stage that can be used up.</summary>
public abstract class UsablePoiModel : AbstractPoiModel
{
    /// <summary>The uses that are left.</summary>
    public int Load { get; set; }
}

/// <summary>A bush, a rock, a crate: something that yields loot.</summary>
public sealed class PointOfInterestModel : UsablePoiModel
{
    public int Id { get; set; }
    public required PoiDefinition Definition { get; set; }

    /// <summary>One list for each use.</summary>
    public Queue<List<InventoryItemModel>> Loot { get; set; } = [];
}

/// <summary>The place in a stage where knowledge is gained.</summary>
public sealed class KnowledgePointModel : UsablePoiModel
{
    public Proto.KnowledgeType Type { get; set; }
    public int Amount { get; set; }
    public required RegionDefinitionModel RegionDefinition { get; set; }
}

/// <summary>The chests at the end of a stage.</summary>
public sealed class StageLootModel : UsablePoiModel
{
    public string Type { get; set; } = "";
    public string Region { get; set; } = "";
    public List<List<InventoryItemModel>> StageLoot { get; set; } = [];

    /// <summary>The prizes taken so far.</summary>
    public List<InventoryItemModel> RecievedPrices { get; set; } = [];
}

/// <summary>A trap in a stage.</summary>
public sealed class HazardModel : AbstractPoiModel
{
    public int Id { get; set; }
    public required HazardDefinition Definition { get; set; }
}
