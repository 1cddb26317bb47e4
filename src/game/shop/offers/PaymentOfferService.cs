using static ORV.Models.PaymentProductListModel;

namespace ORV.Services;

/// <summary>Answers questions about the shop's offers by the server's clock, and buys those that cost gems.</summary>
public class PaymentOfferService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;

    private PaymentProductListModel Catalogue => _modelCache.Get<PaymentProductListModel>();

    public TimeSpan GetRemainingTime(PaymentProduct product) =>
        TimeSpan.FromTicks(Math.Max(0, (product.EndDate - _timeManager.GetCurrentServerTime()).Ticks));

    public PaymentBuildingOffer? GetActiveBuildingOffer(BalancingModel.BuildingDefinition building) =>
        Catalogue.BuildingOffers.Find(offer => offer.Building == building.Type && offer.IsRunningOffer(_timeManager.GetCurrentServerTime()));

    /// <summary>Reports at once, without waiting for the server.</summary>
    public void PurchasePremiumOffer(BasePaymentOffer offer, Action<bool>? callback)
    {
        bool isOver = offer.IsTimedOffer() && GetRemainingTime(offer.Product) == TimeSpan.Zero;
        bool isPaid = offer.PremiumCost >= 0 && !isOver && _currencyService.PayWithPremium(offer.PremiumCost);
        if (isPaid)
        {
            _networkManager.SendMessage(RequestMapping.paymentProductBuyOffer(new() { type = offer.Type }));
            if (offer.IsOneTimeOffer())
            {
                Catalogue.Bundles.RemoveAll(bundle => bundle == offer);
                Catalogue.BuildingOffers.RemoveAll(building => building == offer);
                _messageBroker.Pub(Catalogue);
            }
        }

        callback?.Invoke(isPaid);
    }
}
