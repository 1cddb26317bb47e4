/*
 * Matches chest sources against the mystery chests that are active now; Filter and the lookup
 * share one search, so a source that passes had a chest at that moment.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Mystery chests as sources, as long as the shop offers them.</summary>
public class ItemSearchChestProvider : IItemSearchProvider
{
    public const string Type = "chest";

    [Inject] private readonly MysteryChestService _mysteryChestService = null!;

    public string GetItemSearchType() => Type;

    public int Compare(ItemSearchSourceDefinition a, ItemSearchSourceDefinition b) => 0;

    public bool Filter(ItemSearchSourceDefinition a) => GetMysteryChest(a.Definition) is not null;

    /// <summary>
    /// Gives null when no active chest has this type.
    /// </summary>
    public MysteryChestDefinition? GetMysteryChest(string chestType) =>
        _mysteryChestService.GetActiveMysteryChests().Find(chest => chest.Type == chestType);
}
