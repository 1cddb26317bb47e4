/*
 * Builds the popup for a recipe and carries a craft from the button to its result. BuildView keeps
 * the popup and recipe that the later callbacks use. CraftItem listens for the loot and then
 * starts the craft; OnLootReceived presents the item, and OnCrafted or OnCraftFailure ends the
 * attempt. The loot has to arrive before OnCrafted, since EndCrafting stops the listening.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>A recipe: it is crafted from here, or the popup tells what stands in the way.</summary>
public sealed class CraftingItemDetailPopupBuilder : IItemDetailPopupBuilder
{
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly IConnectionStatusService _connection = null!;
    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;

    private ItemDetailPopup _popup = null!;
    private CraftingRecipeModel _recipe = null!;
    /// <summary>
    /// True from the start of a craft until EndCrafting; a press in between is ignored.
    /// </summary>
    private bool _isCrafting;

    public void BuildView(ItemDetailPopup popup)
    {
        _popup = popup;
        _recipe = popup.PopupInfo.Recipe!;
        popup.SetRequiredMaterials(itemSearchEnabled: true);
        popup.SetModifiers();
        popup.SetRarityGlow();
        popup.SetBuffs();

        bool isUnlocked = _recipe.IsUnlocked();
        string caption = _recipe.Definition.GetCraftingCategory() == CraftingCategory.Food ? "Cook" : "Craft";
        // A missing skill is tested first, so it hides a missing building as well.
        if (_skillService.GetRequiredSkill(_recipe.Definition) is { } skill && !_skillService.HasLearnedSkill(skill.SkillId))
        {
            popup.SetMissingSkillText(skill);
            popup.SetMainButton("ShowSkill", () => _uiService.Show(ScreenType.SkillsPopup, skill));
        }
        else if (isUnlocked && _campService.GetBuildingLevel(_recipe.Building) == 0)
        {
            // Reached only by an unlocked recipe. A locked one without its building falls through
            // to the last branch and shows its progress instead.
            popup.SetMissingBuildingText();
            popup.SetMainButton(caption, action: null, isInteractable: false);
        }
        else
        {
            popup.SetItemInfo();
            popup.SetItemAmountComponent();
            popup.SetRecipeProgress();
            // A locked recipe shows its progress but gets no craft action.
            if (!isUnlocked)
                return;

            popup.SetMainButton(caption, CraftItem, _craftingService.CanCraft(_recipe));
            _tooltipHelper.SetDisabledTooltip(popup.MainButton, "InventoryPopupScreen.NotEnoughMaterials");
        }
    }

    private void CraftItem()
    {
        if (!_connection.IsOnlineAndHasServerConnection())
        {
            _uiService.Show(ScreenType.Connect);
            return;
        }

        if (_isCrafting)
            return;

        if (_recipe.Definition.Rerollable)
            _popup.Close();
        _isCrafting = true;
        _messageBroker.Sub<ItemLootEvent>(OnLootReceived);
        // When the craft does not start, the flag and the subscription set just above are undone
        // at once; otherwise the button would stay dead.
        if (!_craftingService.Craft(_recipe, OnCrafted, OnCraftFailure))
            EndCrafting();
    }

    private void OnLootReceived(ItemLootEvent loot)
    {
        // An answer that was ahead in the queue may bring other loot.
        if (loot.Item.ItemDefinition.Type != _recipe.GetDisplayItem().Type)
            return;

        // One craft takes one matching loot event, so later loot of the same type is not presented
        // again.
        _messageBroker.Unsubscribe<ItemLootEvent>(OnLootReceived);
        bool isFirst = _newsFeedService.AddMade(_recipe.Definition);
        // Only a repeated, non-rerollable craft stays in the popup with brief feedback. A first
        // craft leads to the result screen, and a rerollable one to the slot machine, first or
        // not.
        if (!isFirst && !_recipe.Definition.Rerollable)
        {
            _lootFeedbackService.SpawnLootFeedback(loot.Item);
            return;
        }

        _uiService.Hide(ScreenType.ItemDetailPopup);
        _uiService.Show(
            _recipe.Definition.Rerollable ? ScreenType.CraftSlotmachine : ScreenType.CraftResult,
            new CraftingModel.ViewSession(loot.Item, _recipe));
    }

    /// <summary>The ingredients are gone by now. After a thing made before, the popup is still open for the next one.</summary>
    private void OnCrafted()
    {
        EndCrafting();
        // By now the popup may be hidden or built by another builder, and then it must be left
        // alone.
        if (!_uiService.IsVisible(ScreenType.ItemDetailPopup) || _popup.PopupInfo.Builder != this)
            return;

        if (_craftingService.CanCraft(_recipe))
            _popup.ShowWhatIsLeft();
        else
            _popup.Close();
    }

    private void EndCrafting()
    {
        // Shared by a refused start, a success and a failure. The subscription is dropped here
        // too, for a craft whose loot never came.
        _isCrafting = false;
        _messageBroker.Unsubscribe<ItemLootEvent>(OnLootReceived);
        _uiService.SetSpinnerVisible(false);
    }

    private void OnCraftFailure()
    {
        EndCrafting();
        // Only a lost internet connection is reported here; after another failure the player can
        // press again.
        if (!_connection.HasInternetConnection())
            _uiService.Show(ScreenType.Connect);
    }
}
