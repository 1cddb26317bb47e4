namespace ORV.Views.ItemSearch;

/// <summary>What the player is looking for, by its key, and how many of it are needed.</summary>
public sealed record ItemSearchItemData(ItemSearchItemData.ItemSearchType Type, string ItemSearchDefinition, int RequiredAmount)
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
