using System.Globalization;
using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>An amount of water, and the Unix second up to which its refill has been counted.</summary>
public readonly record struct WaterState(int Amount, long LastUpdate);

/// <summary>How much water the player can hold, and how it comes back with time.</summary>
public static class WaterRules
{
    public const int WaterAmountForInterval = 1;

    public static int GetLimit(BalancingModel balancing, int buildingIncrease) => balancing.WaterBaseLimit + buildingIncrease;

    /// <summary>What the camp's water buildings add to the limit.</summary>
    public static int GetBuildingIncrease(IEnumerable<KeyValuePair<BuildingDefinition, int>> buildingLevels) =>
        CampRules.GetFunctionSum(buildingLevels, BuildingDefinition.BuildingCategory.Water);

    /// <summary>
    /// Counts every interval that is over; one that ends this very second is not. Intervals that pass while the water
    /// is full are used up all the same, and water above the limit stays.
    /// </summary>
    public static WaterState Refill(WaterState water, long now, int interval, int limit)
    {
        if (interval <= 0 || water.LastUpdate <= 0 || now - water.LastUpdate <= interval)
            return water;

        long intervals = (now - water.LastUpdate - 1) / interval;
        long refilled = Math.Min(water.Amount + intervals * WaterAmountForInterval, limit);
        return new WaterState((int)Math.Max(water.Amount, refilled), water.LastUpdate + intervals * interval);
    }

    public static int GetSecondsUntilNextUnit(WaterState water, long now, int interval) =>
        (int)(interval + water.LastUpdate - now);

    /// <summary>Below 1 when the water is full.</summary>
    public static int GetSecondsUntilFull(WaterState water, long now, int interval, int limit) =>
        GetSecondsUntilNextUnit(water, now, interval) + (limit - water.Amount - 1) * interval;

    /// <summary>The window that is to be claimed next, which may be open now. Of the claims, only the latest is known.</summary>
    public static (int Index, DateTime Opens) FindNextFreeWater(BalancingModel balancing, DateTime now, DateTime lastClaim)
    {
        var times = balancing.FreeDailyWaterTimestamps;
        for (int index = 0; index < times.Count; index++)
        {
            var opens = now.Date + ParseTimeOfDay(times[index]);
            var closes = opens.AddSeconds(balancing.FreeDailyWaterInterval);
            bool isClaimed = opens <= lastClaim && lastClaim < closes;
            if (now < closes && !isClaimed)
                return (index, opens);
        }

        return (0, times.Count == 0 ? DateTime.MaxValue : now.Date.AddDays(1) + ParseTimeOfDay(times[0]));
    }

    public static TimeSpan ParseTimeOfDay(string time) => TimeSpan.Parse(time, CultureInfo.InvariantCulture);
}
