/*
 * Fills one cell from a material and the caller's verdict on whether there is enough; it compares
 * no amounts itself. Background, count text and button are optional, so the same code serves
 * layouts that leave them out.
 */
using ORV.Helpers;
using ORV.Views.ItemSearch;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One material with its count. A tap names it or, if it is short, searches for it.</summary>
public sealed class RequiredMaterialSlot : Component
{
    public Image RequiredMaterialImage = null!;
    public Image? BackgroundImage;
    public GameObject ItemSearchIcon = null!;
    public Text? RequiredMaterialCountText;
    public ItemSearchButton? RequiredMaterialButton;
    public Color SufficientTextColor;
    public Color InsufficientTextColor;
    public Color InsufficientBackgroundColor;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void DisplayRequiredMaterial(RecipeDefinition.Material material, bool sufficient, bool itemSearchEnabled)
    {
        string type = material.ItemDefinition.Type;
        RequiredMaterialImage.Sprite = _inventoryService.GetSpriteForItemDefinition(material.ItemDefinition);
        BackgroundImage?.Color = sufficient ? Color.White : InsufficientBackgroundColor;
        RequiredMaterialCountText?.Value = $"{material.Count}";
        RequiredMaterialCountText?.Color = sufficient ? SufficientTextColor : InsufficientTextColor;
        // Without a button there is nothing to tap, and the method ends before it touches the
        // search icon, which keeps the state it had.
        if (!RequiredMaterialButton.Exists())
            return;

        bool offersSearch = !sufficient && itemSearchEnabled && RequiredMaterialButton.IsItemSearchPossible();
        // The button stays on in both cases, since a tap always has an answer: the search or the
        // item's name. Only the icon tells the two apart.
        RequiredMaterialButton.GameObject.SetActive(true);
        ItemSearchIcon.SetActive(offersSearch);
        // The search is given the whole count that the material asks for, as the slot does not
        // know how many are owned.
        if (offersSearch)
            RequiredMaterialButton.Init(new ItemSearchItemData(ItemSearchItemData.ItemSearchType.Item, type, material.Count));
        else
            _tooltipHelper.SetTooltip(RequiredMaterialButton, $"Items.Type_{type}");
    }
}
