namespace ORV.Services;

/// <summary>Knows what has become new in the camp. Nothing reports to it yet.</summary>
public class NewsFeedService(ModelCache modelCache, BalancingService balancingService, ConfigurationService configurationService)
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private List<NewsFeedUpdateModel>[] Lists
    {
        get
        {
            var feed = modelCache.Get<NewsFeedModel>();
            return
            [
                feed.UnlockedBuildings, feed.AvailableUpgrades, feed.UnlockedSkills, feed.UnlockedRecipes,
                feed.CompletedJobs, feed.UnlockablePets, feed.UpgradablePets,
            ];
        }
    }

    /// <summary>Whether the player has yet to see news of one of these kinds; buildings count in their own camp only.</summary>
    public bool HasFilteredUpdates(int campTier, NewsFeedUpdateModel.NewsFeedUpdateType[] types) =>
        Lists.Any(list => list.Exists(entry => Matches(entry, campTier, types)));

    /// <summary>Drops the news that <see cref="HasFilteredUpdates"/> would find.</summary>
    public void RemoveEntries(int campTier, NewsFeedUpdateModel.NewsFeedUpdateType[] types)
    {
        foreach (var list in Lists)
            list.RemoveAll(entry => Matches(entry, campTier, types));
        Save();
    }

    public virtual void RemovePetEntry(PetModel pet)
    {
        if (modelCache.Get<NewsFeedModel>().UpgradablePets.RemoveAll(entry => entry.DefinitionType == pet.Type) > 0)
            Save();
    }

    private void Save()
    {
        configurationService.SaveJson(modelCache.Get<NewsFeedModel>());
        _messageBroker.Pub(modelCache.Get<NewsFeedModel>());
    }

    private bool Matches(NewsFeedUpdateModel entry, int campTier, NewsFeedUpdateModel.NewsFeedUpdateType[] types) =>
        !entry.IsHidden
        && types.Contains(entry.UpdateType)
        && (!entry.IsBuildingEntry() || balancingService.GetBuildingDefinition(entry.DefinitionType).Tier == campTier);
}
