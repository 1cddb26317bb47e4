using ORV.Helper;

namespace ORV.Models;

/// <summary>The buildings of the camp and their levels.</summary>
public sealed class CampModel : IModel
{
    public SerializableDictionary<BalancingModel.BuildingDefinition, int> BuildingLevels { get; set; } = [];
}
