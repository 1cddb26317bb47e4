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

    /// <summary>The product is taken in single precision.</summary>
    public static int GetDiscountedPrice(int price, int percent) =>
        (int)Math.Round((double)(price * (percent / -100f + 1)), MidpointRounding.AwayFromZero);

    /// <summary>From 0 to 1, by the sum of the workers' levels.</summary>
    public static float GetJobSuccessChance(JobDefinitionModel job, int levels) =>
        job.JobLevel == 0 ? 1 : Math.Min((float)levels / job.JobLevel, 1);
}
