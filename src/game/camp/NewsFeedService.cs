using ORV.Models;

namespace ORV.Services;

/// <summary>Knows what has become new in the camp. Nothing reports to it yet.</summary>
public class NewsFeedService(ModelCache modelCache, BalancingService balancingService)
{
    /// <summary>Whether the player has yet to see news of one of these kinds; buildings count in their own camp only.</summary>
    public bool HasFilteredUpdates(int campTier, NewsFeedUpdateModel.NewsFeedUpdateType[] types)
    {
        var feed = modelCache.Get<NewsFeedModel>();
        List<NewsFeedUpdateModel> entries =
        [
            .. feed.UnlockedBuildings, .. feed.AvailableUpgrades, .. feed.UnlockedSkills, .. feed.UnlockedRecipes,
            .. feed.CompletedJobs, .. feed.UnlockablePets, .. feed.UpgradablePets,
        ];
        return entries.Exists(entry => !entry.IsHidden
            && types.Contains(entry.UpdateType)
            && (!entry.IsBuildingEntry() || balancingService.GetBuildingDefinition(entry.DefinitionType).Tier == campTier));
    }
}
