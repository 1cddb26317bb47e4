namespace ORV.Services;

/// <summary>Repeats in the game's models what the server has booked for a purchase in the store.</summary>
public sealed class PurchaseBook
{
    [Inject] private readonly PaymentOfferService _offers = null!;
    [Inject] private readonly SubscriptionService _subscriptionService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    /// <summary>All of it, without a show.</summary>
    public void Credit(string productId)
    {
        if (Record(productId) is { } gems)
            _currencyService.AddPremium(gems);
    }

    /// <summary>Starts a subscription, and takes a one-time bundle off the shelf.</summary>
    /// <returns>The gems that the caller has yet to add; none for a product that the shop does not know.</returns>
    public int? Record(string productId)
    {
        if (_offers.GetBackendPremiumProductById(productId) is not { } product)
        {
            LoggingService.LogError($"Invalid purchase done. Backend product with id='{productId}' doesn't exist");

            // Its offer may have ended during the purchase; then only the server knows what it gave.
            _messageBroker.Pub(RequestMapping.characterLoad());
            return null;
        }

        if (_offers.GetSubscriptionByProductId(productId) is { } subscription)
        {
            _subscriptionService.Add(subscription);
            _offers.Announce();
        }
        else if (_offers.GetBundleByProductId(productId) is { } bundle && bundle.IsOneTimeOffer())
        {
            _offers.RemovePaymentOfferFromModel(bundle);
        }
        else
        {
            // Only the server knows which packs sell once.
            _messageBroker.Pub(RequestMapping.paymentProductList());
        }

        return product.Amount;
    }
}
