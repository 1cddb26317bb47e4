using static ORV.Models.BalancingModel;
using static ORV.Views.ItemSearch.ItemSearchItemData;

namespace ORV.Views.ItemSearch;

/// <summary>The testers' card in the item search: it has the server grant what is searched for.</summary>
public sealed class SearchItemEntryCheat : BaseSearchItemEntry
{
    public InputField InputField = null!;

    private ItemSearchType _type;
    private string _definition = "";

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        if (!Enum.IsDefined(itemData.Type))
        {
            GameObject.Destroy();
            return;
        }

        _type = itemData.Type;
        _definition = itemData.ItemSearchDefinition;
        LeadTo(OnGoThereClicked);
        InputField.Value = $"{itemData.RequiredAmount}";
    }

    public void OnGoThereClicked()
    {
        var (name, key) = _type switch
        {
            ItemSearchType.Blueprint => ("blueprint-add", "recipe"),
            ItemSearchType.Item => ("item-add", "itemDefinition"),
            ItemSearchType.Currency => ("currency-add", "type"),
            _ => ("knowledge-add", "type"),
        };
        var cheat = new Proto.Cheat { type = name };
        cheat.parameters.Add(new Proto.CheatParam { key = key, value = _definition });
        cheat.parameters.Add(new Proto.CheatParam { key = "amount", value = InputField.Value });
        MessageBroker.Pub(RequestMapping.cheatExecute(cheat));

        // The answer to a cheat need not bring the inventory; this waits behind it in the queue.
        if (_type == ItemSearchType.Item)
            MessageBroker.Pub(RequestMapping.inventoryList());
    }
}
