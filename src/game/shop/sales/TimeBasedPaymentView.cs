/*
 * Runs the sale of a single offer over the store connection of BasePaymentView. OnScreenShow locks
 * the purchase button and connects; OnProductsReceived then looks for the offer's product in the
 * answer and unlocks the button through ShowPrice. A finished purchase arrives in
 * OnPurchaseSuccessful, which books it and leaves the gems to the subclass.
 */
using static ORV.Models.PaymentProductListModel;

namespace ORV.Views;

/// <summary>The popup of one offer, which can be bought from when its price is known until its time is up.</summary>
public abstract class TimeBasedPaymentView<T> : BasePaymentView<T>
{
    public Text TimeRemainingText = null!;
    public Text PriceText = null!;
    public Button PurchaseButton = null!;

    protected abstract BasePaymentOffer Offer { get; }

    protected override void OnScreenShow(T? viewData)
    {
        Subscribe<UiService>().BindButton(CloseButton, Close).BindButton(PurchaseButton, PurchaseProduct);
        CloseButton.Interactable = true;
        PurchaseButton.Interactable = false;
        PriceText.Value = Translate("PurchaseConfirmation.Buy");
        TimeRemainingText.GameObject.SetActive(Offer.IsTimedOffer());
        Listen(TriggerType.OncePerSecondRealTime, UpdatePerSecond);
        UpdatePerSecond(0);
        // Connects last, because a store may answer within the call, as PaymentWrapperLocal does;
        // the resets above would otherwise undo the price and the unlocked button.
        ConnectToPayment();
    }

    protected override void OnProductsReceived(List<ProductWrapper> products)
    {
        if (products.Find(product => product.Id == Offer.Product.Code) is { } found)
            ShowPrice(found.LocalizedPrice);
        else
            OnProductMissing(products);
    }

    protected virtual void OnProductMissing(List<ProductWrapper> products) =>
        LoggingService.LogError($"No Payment Product with id='{Offer.Product.Code}' found!");

    protected virtual void PurchaseProduct()
    {
        // Checked again at the click, since the tick locks the button up to a second after the
        // time is up.
        if (PaymentOfferService.IsOver(Offer))
            LoggingService.LogError("Can't buy offer because it has been exceeded!");
        else
            PaymentWrapper.PurchaseProduct(Offer.Product.Code, Offer is PaymentBundle ? Offer.Type : "");
    }

    /// <summary>What finishes here may also be an interrupted purchase of something else.</summary>
    protected sealed override void OnPurchaseSuccessful(string productId)
    {
        // Another product is credited with its gems, and the popup stays open. For the popup's own
        // product null means that the shop does not know it, while 0 gems still count as a
        // purchase and go on to OnOfferPurchased.
        if (productId != Offer.Product.Code)
            Purchases.Credit(productId);
        else if (Purchases.Record(productId) is not null)
            OnOfferPurchased();
        else
            Close();
    }

    /// <summary>All of it is booked but its gems.</summary>
    protected abstract void OnOfferPurchased();

    protected void ShowPrice(string price)
    {
        PriceText.Value = price;
        // The price may arrive after the offer has ended, and must not unlock the button then.
        PurchaseButton.Interactable = !PaymentOfferService.IsOver(Offer);
    }

    protected void UpdateRemainingTime(PaymentProduct product) =>
        TimeRemainingText.Value = PaymentOfferService.DescribeEnd(product);

    private void UpdatePerSecond(float delta)
    {
        UpdateRemainingTime(Offer.Product);
        // The tick locks but does not unlock; otherwise it would open the sale before the price is
        // known.
        if (PaymentOfferService.IsOver(Offer))
            PurchaseButton.Interactable = false;
    }
}
