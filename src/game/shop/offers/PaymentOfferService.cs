using ORV.Extensions;
using ORV.Tools;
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
    [Inject] private readonly SubscriptionService _subscriptionService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly PaymentErrorHandlingService _paymentErrors = null!;

    private PaymentProductListModel Catalogue => _modelCache.Get<PaymentProductListModel>();

    private DateTime Now => _timeManager.GetCurrentServerTime();

    /// <summary>The gem packs, then the products of the bundles and of the subscriptions.</summary>
    public List<PaymentProduct> GetBackendProducts() =>
    [
        .. Catalogue.Products,
        .. Catalogue.Bundles.Select(bundle => bundle.Product),
        .. Catalogue.Subscriptions.Select(subscription => subscription.Product),
    ];

    public List<string> GetBackendProductIdentifiers() =>
        [.. GetBackendProducts().Select(product => product.Code).Where(code => code.Length > 0)];

    public PaymentProduct? GetBackendPremiumProductById(string productId) =>
        GetBackendProducts().Find(product => product.Code == productId);

    public string GetBackendPremiumProductIdsAsString() => string.Concat(Catalogue.Products.Select(pack => $"{pack.Code},"));

    public string GetPaymentProductIdsAsString(List<ProductWrapper> products) =>
        string.Concat(products.Select(product => $"{product.Id},"));

    /// <summary>The store's products for the gem packs, in the order of the packs.</summary>
    public List<ProductWrapper> GetActiveProducts(List<ProductWrapper> products) =>
        [.. Catalogue.Products.Select(pack => products.Find(product => product.Id == pack.Code)).OfType<ProductWrapper>()];

    public PaymentSubscription? GetSubscriptionByProductId(string productId) =>
        Catalogue.Subscriptions.Find(subscription => subscription.Product.Code == productId);

    public PaymentBundle? GetBundleByProductId(string productId) =>
        Catalogue.Bundles.Find(bundle => bundle.Product.Code == productId);

    public PaymentBundle? FindBundle(int offerId) => Catalogue.Bundles.Find(bundle => bundle.OfferId == offerId);

    public TimeSpan GetRemainingTime(PaymentProduct product) => TimeUtils.GetPositiveTimeSpan(Now, product.EndDate);

    public string DescribeEnd(PaymentProduct product) => _localizationService.GetFormattedString(
        "PremiumBundlePopup.time_remaining", GetRemainingTime(product).ToShortestFormattedTimeString());

    /// <summary>A permanent offer has no time left either; <see cref="IsOver"/> tells the two apart.</summary>
    public bool HasOfferExceeded(BasePaymentOffer offer) => GetRemainingTime(offer.Product) == TimeSpan.Zero;

    public bool IsOver(BasePaymentOffer offer) => offer.IsTimedOffer() && HasOfferExceeded(offer);

    /// <summary>False for a subscription that the player has, and for any level of a building but its next.</summary>
    public bool IsOfUse(BasePaymentOffer offer) => offer switch
    {
        PaymentSubscription => _subscriptionService.FindActive(offer.Type) is null,
        PaymentBuildingOffer sale => _modelCache.Get<BalancingModel>().Buildings.TryGetValue(sale.Building, out var building)
            && sale.BuildingLevel == _campService.GetBuildingLevel(building) + 1
            && sale.BuildingLevel <= building.MaxLevel,
        _ => true,
    };

    public PaymentBuildingOffer? GetActiveBuildingOffer(BalancingModel.BuildingDefinition building) =>
        Catalogue.BuildingOffers.Find(offer => offer.Building == building.Type && offer.IsRunningOffer(Now));

    public bool HasActivePremiumBuildingOffer(BalancingModel.BuildingDefinition building) =>
        GetActiveBuildingOffer(building) is not null;

    /// <summary>The running offers, the one that ends first in front.</summary>
    public List<BasePaymentOffer> FindPromotedSpecialOffers() =>
    [
        .. Catalogue.BuildingOffers.Concat<BasePaymentOffer>(Catalogue.Bundles).Concat(Catalogue.Subscriptions)
            .Where(offer => offer.IsRunningOffer(Now) && IsOfUse(offer))
            .OrderBy(offer => offer.Product.EndDate),
    ];

    public int GetCurrentOfferCount() => FindPromotedSpecialOffers().Count;

    public void MarkAsSeen(int offerId) => _messageBroker.Pub(RequestMapping.paymentProductMarkAsSeen(
        new() { id = offerId, now = new() { timestamp = TimeUtils.GetUnixTimeStampNow() } }));

    /// <param name="offer">Its gems are taken at once, and it leaves the shop if it sells but once.</param>
    /// <param name="callback">Told at once whether the offer was to be had and paid for.</param>
    /// <param name="whenSold">Runs when the server has agreed, which is the moment for thanks.</param>
    public void PurchasePremiumOffer(BasePaymentOffer offer, Action<bool>? callback, Action? whenSold = null)
    {
        bool isPaid = offer.PremiumCost >= 0 && !IsOver(offer) && _currencyService.PayWithPremium(offer.PremiumCost);
        if (isPaid)
        {
            _networkManager.SendMessage(RequestMapping.paymentProductBuyOffer(new() { type = offer.Type }), whenSold, null);
            if (offer.IsOneTimeOffer())
                RemovePaymentOfferFromModel(offer);
        }

        callback?.Invoke(isPaid);
    }

    /// <summary>A bundle comes with thanks that show what is in it, unless its time is up while the player looks at it.</summary>
    public void PurchaseBundle(PaymentBundle bundle)
    {
        if (IsOver(bundle))
            _paymentErrors.ShowPaymentFailedPopup();
        else
            PurchasePremiumOffer(bundle, callback: null, () => PurchaseCompletePopupView.Announce(_uiService, bundle));
    }

    /// <summary>A subscription stays: its entry goes on showing how long it runs.</summary>
    public void RemovePaymentOfferFromModel(BasePaymentOffer offer)
    {
        if (offer is PaymentBundle bundle)
            RemoveBundleFromModel(bundle);
        else if (offer is PaymentBuildingOffer building)
            RemovePremiumBuildingOfferFromModel(building);
    }

    public void RemoveBundleFromModel(PaymentBundle bundle) => Remove(Catalogue.Bundles, bundle);

    public void RemovePremiumBuildingOfferFromModel(PaymentBuildingOffer offer) => Remove(Catalogue.BuildingOffers, offer);

    /// <summary>Has all that shows offers look at them again.</summary>
    public void Announce() => _messageBroker.Pub(Catalogue);

    private void Remove<T>(List<T> offers, T offer)
        where T : BasePaymentOffer
    {
        if (offers.FindIndex(listed => listed.OfferId == offer.OfferId) is >= 0 and int index)
            offers.RemoveAt(index);
        Announce();
    }
}
