/*
 * Checks a data set, and an island against a data set, and answers with a sentence about the first
 * fault found, or with null. Both FindFault overloads only read their arguments, so they can be
 * called before anything is stored.
 */
using System.Globalization;

namespace ORV.Rules;

/// <summary>
/// Whether a data set and an island are whole enough to be played. One that is not is neither kept nor trusted.
/// </summary>
public static class DataSetRules
{
    /// <summary>None if it can be played.</summary>
    public static string? FindFault(BalancingModel data)
    {
        // FirstOrDefault gives 0 if no level is missing, which cannot be mistaken for a gap
        // because the range starts at 1. With MaxLevel 3 and levels 1 and 3, gap is 2. With
        // MaxLevel 0, level 1 is still required.
        int gap = Enumerable.Range(1, Math.Max(1, data.MaxLevel)).FirstOrDefault(level => !data.Levels.ContainsKey(level));
        if (gap > 0)
            return $"The data set has no level {gap}.";
        if (!data.Traders.ContainsKey(TraderService.TraderTypeShells))
            return "The data set has no trader for shells.";

        string? time = data.Traders.Values.SelectMany(trader => trader.RefreshTimes).FirstOrDefault(IsNoTimeOfDay);
        return time is null ? null : $"A trader of the data set has new wares at '{time}'.";
    }

    private static bool IsNoTimeOfDay(string text) => !TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out _);

    /// <inheritdoc cref="FindFault(BalancingModel)"/>
    public static string? FindFault(IReadOnlyCollection<StageDefinitionModel> island, BalancingModel data)
    {
        var ids = island.Select(stage => stage.StageId).ToHashSet();
        return ids.Contains(IslandMapService.CampStageId)
            ? island.Select(FindFaultOf).FirstOrDefault(fault => fault is not null)
            : "The island has no camp.";

        string? FindFaultOf(StageDefinitionModel stage)
        {
            // A neighbour only has to exist; it need not name this stage in return.
            if (!ids.IsSupersetOf(stage.ConnectedNodes))
                return $"Stage {stage.StageId} has a neighbour that does not exist.";
            // An empty version passes. A filled one needs at least two parts: "2.0" can be read,
            // "2" cannot.
            if (!string.IsNullOrEmpty(stage.ClientVersion) && !Version.TryParse(stage.ClientVersion, out _))
                return $"Stage {stage.StageId} asks for version '{stage.ClientVersion}'.";
            // A data set without regions gives nothing to check against, so every region passes.
            return data.Regions.Count == 0 || data.Regions.ContainsKey(stage.Region)
                ? null
                : $"Stage {stage.StageId} lies in no region.";
        }
    }
}
