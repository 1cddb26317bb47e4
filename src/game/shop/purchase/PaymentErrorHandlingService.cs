/*
 * Tells the player about trouble with the store in localized popups. ShowErrorPopup picks one by
 * error type, while PaymentWrapper calls the single methods directly. A failed payment uses the
 * client error message, connection trouble closes every popup once it is answered, and open
 * purchases pass the player's choice back through the callbacks in ErrorPopupData. Nothing is
 * remembered between calls.
 */
namespace ORV.Services;

/// <summary>The popups for all that can go wrong with the store.</summary>
public sealed class PaymentErrorHandlingService
{
    [Inject] private readonly LocalizationService _texts = null!;
    [Inject] private readonly UiService _uiService = null!;

    /// <summary>What has gone wrong.</summary>
    public enum ErrorType { Failed, PendingPurchase, ConnectFailed, Disconnect, FailedAsRestorable, PendingPurchaseFailed }

    /// <summary>The kinds of store that a text may name; our texts name none.</summary>
    public enum Store { Unknown, iTunes, GooglePlay }

    /// <summary>
    /// The result is the text "GooglePlay", which goes into the failure messages as their format
    /// argument.
    /// </summary>
    public static string GetStoreId() => nameof(Store.GooglePlay);

    public void ShowErrorPopup(ErrorType type, ErrorPopupData? data)
    {
        // The two lambdas are there to pass the data on; the other popups need none.
        // PendingPurchase has no arm of its own, so it falls through to null and shows nothing.
        Action? show = type switch
        {
            ErrorType.Failed => ShowPaymentFailedPopup,
            ErrorType.ConnectFailed => ShowConnectFailedErrorPopup,
            ErrorType.Disconnect => ShowDisconnectErrorPopup,
            ErrorType.FailedAsRestorable => () => ShowFailedAsRestoreablePopup(data),
            ErrorType.PendingPurchaseFailed => () => ShowPendingPurchaseFailedPopup(data),
            _ => null,
        };
        show?.Invoke();
    }

    public void ShowPaymentFailedPopup() => _uiService.ShowClientErrorMessage(
        _texts.GetTranslation("PaymentShop.PurchaseFailedHeadline"),
        _texts.GetFormattedString("PaymentShop.PurchaseFailedMessage", GetStoreId()));

    public void ShowConnectFailedErrorPopup() => ShowConnectionErrorPopup(
        _texts.GetTranslation("PaymentShop.FailedToConnectHeadline"),
        _texts.GetFormattedString("PaymentShop.FailedToConnectMessage", GetStoreId()));

    public void ShowDisconnectErrorPopup() => ShowConnectionErrorPopup(
        _texts.GetTranslation("PaymentShop.DisconnectHeadline"), _texts.GetTranslation("PaymentShop.DisconnectMessage"));

    /// <summary>
    /// The button and the closing of the popup get the same action, so whichever way the player
    /// leaves it, the popups that depend on the connection go too.
    /// </summary>
    public void ShowConnectionErrorPopup(string headline, string message) =>
        Tell(headline, message, _uiService.HideAllPopups, _uiService.HideAllPopups);

    public void ShowFailedAsRestoreablePopup(ErrorPopupData? data)
    {
        // The two answers live in the data, so without it the popup would have nothing to carry
        // out. It is logged and not shown.
        if (data is null)
        {
            LoggingService.LogError("Missing data for creating FailedAsRestorable Popup.");
            return;
        }

        // Without an answer, the offer's popup that comes back from under this one would ask again at once.
        _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = _texts.GetTranslation("PaymentShop.RetryableFailedHeadline"),
            Message = _texts.GetTranslation("PaymentShop.RetryableFailedMessage"),
            PositiveButtonText = _texts.GetTranslation("PaymentShop.Retry"),
            NegativeButtonText = _texts.GetTranslation("PaymentShop.Cancel"),
            ShowCloseButton = false,
            OkAction = data.AcceptCallback,
            CancelAction = data.CancelCallback,
        });
    }

    /// <summary>
    /// AcceptCallback runs on Ok, and closing the popup runs nothing. CancelCallback is not used
    /// here, as there is no second button. PaymentWrapper passes the completion of the failed
    /// purchase as AcceptCallback.
    /// </summary>
    public void ShowPendingPurchaseFailedPopup(ErrorPopupData? data)
    {
        if (data is null)
        {
            LoggingService.LogError("Missing data for creating Retry Purchase Popup.");
            return;
        }

        string message = _texts.GetTranslation("PaymentShop.FailedPurchasesMessage");
        Tell(_texts.GetTranslation("PaymentShop.Headline"), message, data.AcceptCallback, closed: null);
    }

    /// <summary>
    /// Builds the popups that have a single Ok button. The two actions are separate because closing
    /// may have to do something else than Ok: the same for connection errors, nothing for a failed
    /// pending purchase.
    /// </summary>
    private void Tell(string headline, string message, Action? accepted, Action? closed) =>
        _uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = headline,
            Message = message,
            DisplayedButtons = UiDataPopupConfirmation.ButtonTypes.Positive,
            PositiveButtonText = _texts.GetTranslation("PaymentShop.Ok"),
            OkAction = accepted,
            CloseAction = closed,
        });

    /// <summary>What the popup's buttons do.</summary>
    public sealed record ErrorPopupData(Action? AcceptCallback, Action? CancelCallback = null);
}
