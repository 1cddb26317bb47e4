/*
 * Fills one tile with the first result of a recipe, and opens that item's detail popup on a click.
 * SkillUnlockView creates the tile and calls Init once.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>An item whose recipe has just been unlocked.</summary>
public sealed class SkillItemUnlock : Component
{
    public InventoryItemSlot Item = null!;
    public Text ItemNameText = null!;
    public Text UnlockTypeText = null!;
    public ItemRarityColorsResourceLink RarityColorScheme = null!;
    public Button UnlockButton = null!;

    [Inject] private readonly ItemHelper _itemHelper = null!;
    [Inject] private readonly UiService _uiService = null!;

    public void Init(BalancingModel.RecipeDefinition recipe)
    {
        // Needs a recipe with at least one result, since an empty list would throw here;
        // SkillUnlockView filters such recipes out beforehand.
        var item = recipe.Result[0].ItemDefinition;
        Item.Init(item, new() { BackgroundType = InventoryItemSlot.ItemBackground.Circle }, count: 1);
        ItemNameText.Value = _itemHelper.GetItemName(item);
        UnlockTypeText.Color = RarityColorScheme.GetColor(item.GetRarity());
        UnlockButton.OnClick.SetListener(() => _uiService.Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(item)));
    }
}
