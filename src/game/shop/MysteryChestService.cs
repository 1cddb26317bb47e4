using ORV.Models;

namespace ORV.Services;

/// <summary>Offers chests for keys and gems. Nothing puts one on offer yet.</summary>
public class MysteryChestService(ModelCache modelCache)
{
    /// <summary>How often the player's keys would open the smallest chest that takes keys.</summary>
    public int GetAvailableFreeChestCount() =>
        modelCache.Get<ActiveMysteryChestModel>().ActiveChests.Find(chest => chest.IsFreeChest()) is { } chest
            ? modelCache.Get<CharacterModel>().MysteryKeys / chest.RequiredMysteryKeys
            : 0;
}
