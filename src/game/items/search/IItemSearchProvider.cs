using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Knows one kind of source of the item search.</summary>
public interface IItemSearchProvider
{
    string GetItemSearchType();

    /// <summary>Orders two sources of its kind that are equally likely.</summary>
    int Compare(ItemSearchSourceDefinition a, ItemSearchSourceDefinition b);

    /// <summary>Whether the source is of use to the player now.</summary>
    bool Filter(ItemSearchSourceDefinition a);
}
