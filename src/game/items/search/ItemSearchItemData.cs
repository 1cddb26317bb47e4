namespace ORV.Views.ItemSearch;

/// <summary>What the player is looking for, by its key, and how many of it are needed.</summary>
/// <param name="CountProgress">How much of it counts already, for a quest; else that is what the player owns.</param>
public sealed record ItemSearchItemData(
    ItemSearchItemData.ItemSearchType Type, string ItemSearchDefinition, int RequiredAmount, Func<int>? CountProgress = null)
{
    /// <summary>The kinds of things that can be searched for.</summary>
    public enum ItemSearchType
    {
        Blueprint,
        Item,
        Currency,
        Knowledge,
    }
}
