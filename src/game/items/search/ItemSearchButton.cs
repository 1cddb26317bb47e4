/*
 * Holds the data of one searched thing and opens the item search screen with it. Init has to come
 * first, since it stores the data, sets the visibility and binds the click.
 */
using ORV.Views.ItemSearch;

namespace ORV.Views;

/// <summary>Stands beside something that the player lacks, and opens the search for it where there is one.</summary>
public sealed class ItemSearchButton : Button
{
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ItemSearchService _itemSearchService = null!;

    private ItemSearchItemData? _itemSearchItemData;

    public void Init(ItemSearchItemData itemSearchItemData)
    {
        _itemSearchItemData = itemSearchItemData;
        // Visibility is decided at this moment; a later change of stage does not update it until
        // Init runs again.
        GameObject.SetActive(IsItemSearchPossible());
        OnClick.SetListener(OpenSearch);
    }

    public bool IsItemSearchPossible() => _itemSearchService.IsItemSearchPossible();

    public void OpenSearch()
    {
        if (_itemSearchItemData is null)
            LoggingService.LogError("No item data set for item search.");
        else
            _uiService.Show(ScreenType.ItemSearch, _itemSearchItemData);
    }
}
