using ORV.Messaging;
using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>A card of the item search: one way to get what is searched for.</summary>
public abstract class BaseSearchItemEntry : Component
{
    protected ORVMessageBroker MessageBroker { get; private set; } = null!;

    [Inject]
    public void BaseAfterInject(ORVMessageBroker messageBroker) => MessageBroker = messageBroker;

    public abstract void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData);
}
