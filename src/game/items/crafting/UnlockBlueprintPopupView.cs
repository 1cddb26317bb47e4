/*
 * Presents a recipe's first result as unlocked, with its translated name, its sprite and a full
 * part count. OnScreenShow fills the view and binds the button, and OnScreenActive then starts the
 * animation and the sound. Confirm hides the screen and publishes UnlockBlueprintPopupClosed,
 * while OnScreenHide marks the recipe as completed.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Celebrates a blueprint that has become whole, once.</summary>
public sealed class UnlockBlueprintPopupView : BaseDataView<UnlockBlueprintPopupView.PopupData>
{
    private const string UnlockTrigger = "unlock";

    public Text Headline = null!;
    public Text ItemName = null!;
    public Text ProgressValue = null!;
    public Image LockedImage = null!;
    public Image UnlockedImage = null!;
    public Button ConfirmationButton = null!;
    public Text ConfirmationButtonText = null!;
    [Animates(UnlockTrigger)] public Animator Animator = null!;

    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    public override void OnScreenActive()
    {
        Animator.SetTrigger(UnlockTrigger);
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ScreenUnlock);
    }

    public override void OnScreenHide()
    {
        // The completion is recorded here and not in Confirm, so it doesn't depend on the button
        // being the way out.
        if (ViewData is not null)
            _craftingService.SetCompleted(ViewData.Recipe);
    }

    protected override void OnScreenShow(PopupData? viewData)
    {
        // Missing view data and a missing recipe both end in the same exception, before any field
        // of the view is touched.
        var recipe = viewData?.Recipe ?? throw new ArgumentNullException(nameof(viewData));
        var item = recipe.Result[0].ItemDefinition;
        Headline.Value = Translate("Unlock.Headline");
        ItemName.Value = Translate($"Items.Type_{item.Type}");
        LockedImage.Sprite = UnlockedImage.Sprite = _inventoryService.GetSpriteForItemDefinition(item);
        // Both numbers are the required parts, so a recipe that needs 5 reads "5 / 5" without a
        // look at the collected count.
        ProgressValue.Value = $"{recipe.RequiredParts} / {recipe.RequiredParts}";
        ConfirmationButtonText.Value = Translate("Unlock.Confirmation");
        Subscribe<UiService>().BindButton(ConfirmationButton, Confirm);
    }

    private void Confirm()
    {
        UiService.Hide(ScreenType.UnlockBlueprint);
        MessageBroker.Pub(new UnlockBlueprintPopupClosed());
    }

    /// <summary>The recipe that the player has learned.</summary>
    public sealed record PopupData(BalancingModel.RecipeDefinition Recipe);
}
