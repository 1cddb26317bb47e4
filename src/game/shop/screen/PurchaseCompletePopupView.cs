/*
 * Shows the popup that follows a bundle purchase. Announce boils the bundle down to one flag and
 * sends it along with an optional callback as view data. OnScreenShow picks the message by that
 * flag, and both buttons lead to CloseView, which hides the popup and then runs the callback.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Tells that a bundle has been bought, and that its items come by mail.</summary>
public sealed class PurchaseCompletePopupView : BaseDataView<PurchaseCompletePopupView.PurchaseCompletePopupData>
{
    public Text Message = null!;
    public Button CloseButton = null!;
    public Button ConfirmButton = null!;

    [Inject] private readonly AudioService _audioService = null!;

    public static void Announce(UiService ui, PaymentProductListModel.PaymentBundle bundle, Action? callback = null) =>
        ui.Show(ScreenType.PurchaseCompletePopup, new PurchaseCompletePopupData(bundle.Product.Amount > 0, callback));

    public void CloseView()
    {
        // Read before hiding, so that the callback does not hang on ViewData outliving the popup;
        // it is invoked last, so whatever it opens comes after the hide.
        var callback = ViewData?.Callback;
        UiService.Hide(ScreenType.PurchaseCompletePopup);
        callback?.Invoke();
    }

    protected override void OnScreenShow(PurchaseCompletePopupData? viewData)
    {
        Subscribe<UiService>().BindButton(CloseButton, CloseView).BindButton(ConfirmButton, CloseView);
        // Null view data fails the comparison with true and so gets the items-only text.
        Message.Value = Translate(
            viewData?.IsDiamondRewardIncluded == true
                ? "PurchaseCompletePopup.Message"
                : "PurchaseCompletePopup.MessageItemsOnly");
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Premium_buy);
    }

    /// <summary>Whether gems came with it, and what follows when the popup has closed.</summary>
    public sealed record PurchaseCompletePopupData(bool IsDiamondRewardIncluded, Action? Callback);
}
