/*
 * Offers the actions that suit an owned stack and carries them out. The stack can change while the
 * popup is open, so nearly all actions go through WithStack, which looks it up again at the moment
 * of the press. Feeding is the exception, as it passes on the pet and not the stack. Using,
 * wearing and selling act through the services and then close or refresh the popup, while repair
 * opens a screen of its own.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>One of the player's own stacks: it can be used, worn, fed, sold and repaired.</summary>
public sealed class DefaultItemDetailPopupBuilder : IItemDetailPopupBuilder
{
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly TraderService _traderService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    private ItemDetailPopup _popup = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    private InventoryModel Backpack => _modelCache.Get<InventoryModel>();

    public void BuildView(ItemDetailPopup popup)
    {
        _popup = popup;
        WithStack(item =>
        {
            popup.SetStackSections();
            SetupMainButton(item);
            SetupSellButton(item);
            SetupRepairButton(item);
        });
    }

    /// <summary>An answer of the server may have replaced the stack since the popup opened, or taken it away.</summary>
    private void WithStack(Action<InventoryItemModel> action)
    {
        // Without an item, or with one no longer owned, the popup closes and the action does not
        // run.
        if (_popup.PopupInfo.Item is not { } shown || _inventoryService.FindOwned(shown) is not { } item)
        {
            _popup.Close();
            return;
        }

        // Stored before the action runs, so the popup and the next lookup start from the current
        // stack.
        _popup.PopupInfo.Item = item;
        action(item);
    }

    private void SetupMainButton(InventoryItemModel item)
    {
        // A subcategory not listed here gets no main button.
        switch (item.ItemDefinition.GetItemSubCategory())
        {
            case ItemSubCategory.FoodOrConsumable or ItemSubCategory.HealItem:
                bool isFood = item.ItemDefinition.Category == ItemCategory.Food;
                _popup.SetMainButton(isFood ? "Eat" : "Consume", () => WithStack(Use));
                break;
            // This guarded case has to stand before the plain one, which would otherwise catch
            // worn equipment too and offer to equip it.
            case ItemSubCategory.Equipment when _characterService.IsItemEquipped(item):
                _popup.SetMainButton("Unequip", () => WithStack(Unequip));
                break;
            case ItemSubCategory.Equipment:
                _popup.SetMainButton("Equip", () => WithStack(Equip));
                break;
            case ItemSubCategory.PetFood:
                _popup.SetMainButton("Feed", Feed, isInteractable: Character.EquippedPet is not null);
                _tooltipHelper.SetDisabledTooltip(_popup.MainButton, "InventoryPopupScreen.NoPetEquipped");
                break;
        }
    }

    /// <summary>In the stages of the first lessons, a newcomer might sell what they need.</summary>
    private void SetupSellButton(InventoryItemModel item)
    {
        bool isInLesson = !_characterService.HasCompletedTutorial() && _stageService.GetCurrentStage() is not null;
        // Both conditions make a lesson: a newcomer outside a stage may sell, and so may a player
        // past the tutorial inside one.
        if (item.ItemDefinition.IsTrashable && !isInLesson)
            _popup.Offer(_popup.SellItemButton, () => WithStack(OnSellButtonClicked));
    }

    private void SetupRepairButton(InventoryItemModel item)
    {
        _popup.Offer(_popup.ItemRepairButton, () => WithStack(Repair), isInteractable: item.IsDamaged());
        _tooltipHelper.SetDisabledTooltip(_popup.ItemRepairButton, "InventoryPopupScreen.NotDamaged");
    }

    private void Use(InventoryItemModel item)
    {
        // Asks first when a food buff is running, the item brings a buff too, and the running one
        // is found among the stage buffs. The item is not used here then, only stored as the
        // selected one for the popup that asks.
        if (Character.Hunger.CurrentFoodBuff is { } meal
            && item.ItemDefinition.Buff.Length > 0
            && Character.StageBuffs.TryGetValue(meal.Type, out var eaten))
        {
            _modelCache.Get<InventoryPopupModel>().SelectedItem = item;
            _uiService.Show(ScreenType.BuffOverwritePopup, eaten);
            return;
        }

        // Has to come before the health and the remaining count are read, as both decide whether
        // the popup stays.
        _characterService.UseItem(item, Backpack);

        // One banana is seldom enough.
        bool isStillHurt = Character.Health < Character.AttributeCurrent.MaxHitpoints;
        // With health at 60 of 100 and two of three healing items left, the popup stays open for
        // the next. It closes at full health, after the last item, or for an item with a buff.
        if (isStillHurt && item.ItemDefinition is { Heal: > 0, Buff: "" } && _inventoryService.FindOwned(item) is { Count: > 0 })
            _popup.ShowWhatIsLeft();
        else
            _popup.Close();
    }

    private void Equip(InventoryItemModel item)
    {
        // The item may have been put on since the button was built; then only the popup closes.
        if (!_characterService.IsItemEquipped(item))
            _characterService.EquipItem(item, Backpack, withSound: true);
        _popup.CloseAfterEquipping();
    }

    private void Unequip(InventoryItemModel item)
    {
        if (_characterService.IsItemEquipped(item))
            _characterService.UnequipItem(item, Backpack, withSound: true);
        _popup.Close();
    }

    private void Feed()
    {
        _popup.Close();
        // The pet is checked again on the press, since the button's state dates from when the
        // popup was built.
        if (Character.EquippedPet is { } pet)
            _uiService.Show(ScreenType.PetFeed, pet);
    }

    private void Repair(InventoryItemModel item) => _uiService.Show(ScreenType.RepairItemPopup, item);

    private void OnSellButtonClicked(InventoryItemModel item)
    {
        if (!_inventoryService.IsSellConfirmationRequired(item))
        {
            SellItem(item);
            return;
        }

        // The stack is looked up once more after the answer, because it may change while the
        // question is open.
        var question = UiDataPopupConfirmation.ItemSellConfirmationPopupData(
            _localizationService, () => WithStack(SellItem), null);
        _uiService.Show(ScreenType.Confirmation, question);
    }

    private void SellItem(InventoryItemModel item)
    {
        // Disabled before the sale, so a second press does not sell again.
        _popup.SellItemButton.Interactable = false;
        // A worn item is taken off before it is sold, and silently, as the player asked for a
        // sale.
        if (_characterService.IsItemEquipped(item))
            _characterService.UnequipItem(item, Backpack, withSound: false);
        _traderService.SellItem(item, autoSell: false);
        _popup.CloseAfterSelling();
    }
}
