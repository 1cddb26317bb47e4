using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Knows the chests on offer: of each family the best one that the player's story has reached.</summary>
public class MysteryChestService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;

    private ActiveMysteryChestModel Active => _modelCache.Get<ActiveMysteryChestModel>();

    [Inject]
    public void AfterInject()
    {
        _messageBroker.Sub<CharacterModel>(UpdateActiveMysteryChestModel);
        UpdateActiveMysteryChestModel(_modelCache.Get<CharacterModel>());
    }

    public List<MysteryChestDefinition> GetActiveMysteryChests() => Active.ActiveChests;

    /// <summary>The smallest chest that takes keys.</summary>
    public MysteryChestDefinition? GetCurrentFreeChest() => Active.ActiveChests.Find(chest => chest.IsFreeChest());

    /// <summary>How often the player's keys would open it.</summary>
    public int GetAvailableFreeChestCount() =>
        GetCurrentFreeChest() is { } chest ? _modelCache.Get<CharacterModel>().MysteryKeys / chest.RequiredMysteryKeys : 0;

    private void UpdateActiveMysteryChestModel(CharacterModel character)
    {
        if (Active.ActiveChestsStoryProgress != character.StoryProgress)
            Choose(character.StoryProgress);
    }

    private void Choose(int progress)
    {
        // Before the first login there is no data to choose from, and a new player's progress must still count as news.
        var families = _modelCache.Get<BalancingModel>().MysteryChestFamilies.Values;
        if (families.Count == 0)
            return;

        Active.ActiveChests.Clear();
        Active.ActiveChests.AddRange(families
            .Select(family => family.Chests.Where(chest => chest.RequiredStoryProgress <= progress))
            .Select(reached => reached.MaxBy(chest => chest.RequiredStoryProgress))
            .OfType<MysteryChestDefinition>()
            .Order());
        Active.ActiveChestsStoryProgress = progress;
        _messageBroker.Pub(Active);
    }
}
