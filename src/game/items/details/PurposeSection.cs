/*
 * Fills the part of the popup that explains an item's use. ShowModifiers, ShowBuff and ShowInfo
 * are independent of one another and can run in any order, each turning on only the containers
 * that apply. They count on Clear having hidden the rest, since a case that does not apply mostly
 * just returns. Attributes and combat actions come from the owned stack if there is one, otherwise
 * from the definition; the other texts use the definition alone.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>What the item is good for: attributes, a buff, moves in battle, or a line that says so.</summary>
internal sealed class PurposeSection(ItemDetailPopup popup) : DetailSection(popup)
{
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    /// <summary>
    /// Whatever a method below turns on has to be listed here, or Clear would leave it standing for
    /// the next item.
    /// </summary>
    protected override GameObject[] Elements =>
    [
        Popup.ModifierComponent.GameObject, Popup.BuffDetailContainer, Popup.MealInfoContainer, Popup.MaterialsInfoContainer,
        Popup.CombatActionInfoContainer, Popup.HealInfoContainer, Popup.RepairInfoContainer, Popup.PetFoodInfoContainer,
        Popup.ToolInfoContainer, Popup.EquipmentInfoContainer, Popup.QuestItemInfoContainer, Popup.HungerInfoContainer,
    ];

    public void ShowModifiers()
    {
        var attributes = Popup.ModifierComponent;
        if (Item is null)
            attributes.DisplayAttributes(Definition);
        else
            attributes.DisplayAttributes(Item);
        // IsEmpty is read only after DisplayAttributes, as it should speak of this item's
        // attributes and not of those shown before.
        attributes.GameObject.SetActive(!attributes.IsEmpty);
    }

    public void ShowBuff()
    {
        if (_balancingService.GetBuffDefinition(Definition.Buff) is not { } buff)
            return;

        Show(Popup.BuffDetailContainer, Popup.BuffDetailBuffNameText, Translate($"Buffs.{buff.Type}"));
        Popup.BuffDetailBuffIcon.Sprite = _links.Get<BuffResourceLink>(buff.Type)?.Icon;
        // Duration has two meanings: for a persistent buff it is a plain count, so 3 gives "x 3";
        // otherwise it is seconds, so 90 gives the short form of a minute and a half.
        Popup.BuffDetailBuffCountText.Value = buff.Persistent
            ? $"x {buff.Duration}"
            : _localizationService.GetShortestPossibleTimeString(TimeSpan.FromSeconds(buff.Duration));
        Popup.MealInfoContainer.SetActive(buff.IsFoodBuff);
    }

    public void ShowInfo()
    {
        // A subcategory without a case shows no line at all.
        switch (Definition.GetItemSubCategory())
        {
            case ItemSubCategory.Tool:
                Show(Popup.ToolInfoContainer, Popup.ToolInfoText, Translate($"Items.Note_{Definition.Type}"));
                break;
            case ItemSubCategory.Material:
                Show(
                    Popup.MaterialsInfoContainer, Popup.MaterialsInfoText,
                    Translate($"InventoryPopupScreen.{(IsOnlyCooked() ? "CookingInfo" : "MaterialInfo")}"));
                break;
            // Has to stand before the general equipment case. Hand items list their combat
            // actions, other equipment names its slot.
            case ItemSubCategory.Equipment when Definition.Category == ItemCategory.Hands:
                ShowCombatActions();
                break;
            case ItemSubCategory.Equipment:
                Show(Popup.EquipmentInfoContainer, Popup.EquipmentInfoText, Translate($"EquipmentSlots.{Definition.Category}"));
                break;
            case ItemSubCategory.QuestItem:
                Popup.QuestItemInfoContainer.SetActive(true);
                break;
            case ItemSubCategory.HealItem:
                Show(Popup.HealInfoContainer, Popup.HealInfoText, $"+{Definition.Heal}");
                Popup.HungerInfoContainer.SetActive(Definition is { Category: ItemCategory.Food, Buff: "" });
                break;
            case ItemSubCategory.RepairItem:
                // For a repair item MaxDurability is what it gives and not its own wear, so 50
                // reads "+50". StackSection leaves its durability out for the same reason.
                Show(Popup.RepairInfoContainer, Popup.RepairInfoText, $"+{Definition.MaxDurability}");
                break;
            case ItemSubCategory.PetFood:
                Show(Popup.PetFoodInfoContainer, Popup.PetFoodInfoText, $"+{Definition.Experience}");
                break;
        }
    }

    private bool IsOnlyCooked()
    {
        var uses = _balancingService.GetModel().Recipes.Values
            .Where(recipe => recipe.GetIngredientIndex(Definition.Type) >= 0).ToList();
        // The count matters because TrueForAll is true for an empty list: an ingredient of no
        // recipe would pass as a cooking one. Two food recipes give true, one food and one other
        // recipe give false.
        return uses.Count > 0 && uses.TrueForAll(recipe => recipe.GetCraftingCategory() == CraftingCategory.Food);
    }

    private void ShowCombatActions()
    {
        // Hidden when there are no actions, though the component is filled either way.
        Popup.CombatActionInfoContainer.SetActive((Item?.GetCombatActions() ?? Definition.CombatActions).Count > 0);
        if (Item is null)
            Popup.CombatActionComponent.DisplayCombatActions(Definition);
        else
            Popup.CombatActionComponent.DisplayCombatActions(Item);
    }

    private string Translate(string key) => _localizationService.GetTranslation(key);
}
