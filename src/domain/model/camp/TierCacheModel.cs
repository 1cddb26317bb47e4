using ORV.Helper;

namespace ORV.Models;

/// <summary>The tiers of each family of buildings, remembered once they have been looked up.</summary>
public sealed class TierCacheModel : IModel
{
    public SerializableDictionary<string, List<BalancingModel.BuildingDefinition>> BuildingTiers { get; set; } = [];
}
