/*
 * Shows the meal buff that is still running and lets the player confirm or refuse its replacement.
 * Confirming uses the selected item and closes the item details along with the popup; cancelling
 * hides the popup alone, so the player is back at the details.
 */
namespace ORV.Views;

/// <summary>Asks before a meal replaces the one whose buff still lasts.</summary>
public sealed class BuffOverwritePopupView : BaseDataView<StageBuffModel>
{
    public Button CloseButton = null!;
    public Button CancelButton = null!;
    public Button ConfirmButton = null!;
    public BuffSubview ActiveBuff = null!;

    [Inject] private readonly CharacterService _characterService = null!;

    protected override void OnScreenShow(StageBuffModel? viewData)
    {
        Subscribe<UiService>()
            .BindButton(ConfirmButton, OverwriteBuff)
            .BindButton(CancelButton, ui => ui.Hide(ScreenType.BuffOverwritePopup))
            .BindButton(CloseButton, CloseWithItemDetails);
        ActiveBuff.SetNotInteractableBuff(viewData ?? throw new ArgumentNullException(nameof(viewData)));
    }

    private void OverwriteBuff()
    {
        // The new meal is looked up at the click, since the view data holds only the running buff;
        // with nothing selected, both popups just close.
        if (ModelCache.Get<InventoryPopupModel>().SelectedItem is { } meal)
            _characterService.UseItem(meal, ModelCache.Get<InventoryModel>());
        CloseWithItemDetails();
    }

    private void CloseWithItemDetails()
    {
        UiService.Hide(ScreenType.BuffOverwritePopup);
        UiService.Hide(ScreenType.ItemDetailPopup);
    }
}
