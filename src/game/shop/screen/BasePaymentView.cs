/*
 * Connects a view to the store and passes the store's events on to methods that subclasses fill
 * in. A subclass calls ConnectToPayment when it is ready for an answer; each call makes a new
 * PaymentWrapperData, and comparing it with the one the store holds tells whether this view is
 * still being served. Hiding the view disconnects it and clears the spinner.
 */
namespace ORV.Views;

/// <summary>A screen or popup that sells through the store. It is connected for as long as it is visible.</summary>
public abstract class BasePaymentView<T> : BaseDataView<T>
{
    public PaymentSpinner Spinner = null!;
    public Button CloseButton = null!;

    /// <summary>
    /// Null before connecting and after disconnecting. It stays set when another view takes the
    /// store over, so test IsConnectedToPayment and not this field.
    /// </summary>
    private PaymentWrapperData? _connection;

    [Inject] protected IPaymentWrapper PaymentWrapper { get; private set; } = null!;

    [Inject] protected PaymentOfferService PaymentOfferService { get; private set; } = null!;

    [Inject] protected CurrencyService CurrencyService { get; private set; } = null!;

    [Inject] protected PurchaseBook Purchases { get; private set; } = null!;

    /// <summary>False also when a popup has taken the store over.</summary>
    protected bool IsConnectedToPayment => _connection is not null && PaymentWrapper.IsConnectedTo(_connection);

    public virtual void Close() => UiService.Hide(GetComponent<UiLayout>()!.ScreenType);

    public override void OnScreenHide() => DisconnectFromPayment();

    protected abstract void OnProductsReceived(List<ProductWrapper> products);

    protected abstract void OnPurchaseSuccessful(string productId);

    protected virtual string GetLoadingProductsSpinnerMessage() => Translate("PaymentSpinner.LoadingProducts");

    protected virtual string GetProcessingPurchaseSpinnerMessage() => Translate("PaymentSpinner.ProcessingPurchase");

    protected virtual void OnUserConfirmedPurchase() => CloseButton.Interactable = false;

    protected virtual void OnPurchaseFailed() => Close();

    /// <summary>
    /// The field is assigned before Connect runs, so a store that answers within the call already
    /// finds the connection recorded here.
    /// </summary>
    protected void ConnectToPayment() => PaymentWrapper.Connect(_connection = new PaymentWrapperData
    {
        ProductsReceived = OnProductsReceived,
        PurchaseFailed = OnPurchaseFailed,
        PurchaseSuccessful = OnPurchaseSuccessful,
        UserConfirmedPurchase = OnUserConfirmedPurchase,
        UpdateLoadingProductSpinner = show => UpdateSpinner(show, GetLoadingProductsSpinnerMessage()),
        UpdateProcessingPurchaseSpinner = show => UpdateSpinner(show, GetProcessingPurchaseSpinnerMessage()),
    });

    protected void DisconnectFromPayment()
    {
        // Ends the view's own connection and no other: a popup that has connected since would lose
        // the store when this view is hidden.
        if (IsConnectedToPayment)
            PaymentWrapper.Disconnect();
        _connection = null;
        UpdateSpinner(show: false, "");
    }

    /// <summary>Adds the gems at once; the show only counts them.</summary>
    protected void ShowPremiumPurchasedAnimation(int addPremium, Action? animationFinishedCallback)
    {
        // Read before the gems are added: with 100 gems and 50 bought, the show counts from 100 to
        // 150 while the balance already stands at 150.
        int before = CurrencyService.GetPremium();
        CurrencyService.AddPremium(addPremium);
        UiService.Show(
            ScreenType.PremiumPurchaseComplete,
            new PremiumPurchaseComplete.PremiumPurchaseCompleteData(before, before + addPremium, animationFinishedCallback));
    }

    private void UpdateSpinner(bool show, string message)
    {
        if (show)
        {
            Spinner.Show(message);
            return;
        }

        Spinner.Hide();
        // Hiding either spinner also lifts the lock that OnUserConfirmedPurchase puts on the close
        // button.
        CloseButton.Interactable = true;
    }
}
