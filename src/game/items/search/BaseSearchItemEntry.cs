using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>A card of the item search: one way to get what is searched for, and a button that leads there.</summary>
public abstract class BaseSearchItemEntry : Component
{
    public Button GoThereButton = null!;

    protected ORVMessageBroker MessageBroker { get; private set; } = null!;

    protected UiService UiService { get; private set; } = null!;

    [Inject]
    public void BaseAfterInject(ORVMessageBroker messageBroker, UiService uiService)
    {
        MessageBroker = messageBroker;
        UiService = uiService;
    }

    public abstract void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData);

    protected void LeadTo(Action goThere)
    {
        GoThereButton.OnClick.SetListener(goThere);
    }
}
