/*
 * Fills one cell by comparing two counts that the caller supplies. The slot does not look up the
 * stock itself, so it has to be filled again when either count changes; InventoryService only
 * provides the picture.
 */
using ORV.Helpers;
using ORV.Views.ItemSearch;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>How many of an item the player has and how many are asked for; what is short can be searched for.</summary>
public sealed class RequiredItemSlot : Component
{
    public Image RequiredMaterialImage = null!;
    public ItemSearchButton RequiredItemButton = null!;
    public Image BackgroundImage = null!;
    public GameObject SufficientIcon = null!;
    public Text RequiredMaterialCountText = null!;
    public Text CurrentAmountText = null!;
    public Color InsufficientBackgroundColor;
    public Color SufficientTextColor;
    public Color InsufficientTextColor;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void DisplayRequiredItem(ItemDefinition item, int owned, int required, bool itemSearchEnabled)
    {
        // Having exactly enough counts as sufficient: 5 of 5 gets the icon and the white
        // background, 4 of 5 the colours for a shortage.
        bool sufficient = owned >= required;
        RequiredMaterialImage.Sprite = _inventoryService.GetSpriteForItemDefinition(item);
        BackgroundImage.Color = sufficient ? Color.White : InsufficientBackgroundColor;
        SufficientIcon.SetActive(sufficient);
        RequiredMaterialCountText.Value = $"{required}";
        CurrentAmountText.Value = $"{owned}";
        CurrentAmountText.Color = sufficient ? SufficientTextColor : InsufficientTextColor;

        // The button is asked last, and only if the item is short and the caller allows a search.
        bool offersSearch = !sufficient && itemSearchEnabled && RequiredItemButton.IsItemSearchPossible();
        RequiredItemButton.GameObject.SetActive(offersSearch);
        // The search gets the full amount, not the gap: with 2 of 5 owned it is given 5.
        if (offersSearch)
            RequiredItemButton.Init(new ItemSearchItemData(ItemSearchItemData.ItemSearchType.Item, item.Type, required));
        else
            _tooltipHelper.SetTooltip(RequiredItemButton, $"Items.Type_{item.Type}");
    }
}
