using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>What the buildings of a camp give.</summary>
public static class CampRules
{
    /// <summary>The sum over the buildings of one category; a level that its building does not define gives nothing.</summary>
    public static int GetFunctionSum(
        IEnumerable<KeyValuePair<BuildingDefinition, int>> buildingLevels, BuildingDefinition.BuildingCategory category) =>
        buildingLevels
            .Where(building => building.Key.Category == category)
            .Sum(building => building.Key.Levels.GetValueOrDefault(building.Value)?.Function ?? 0);
}
