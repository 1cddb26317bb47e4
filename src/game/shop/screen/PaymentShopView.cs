/*
 * Fills three tabs from two sources, the prices that the store sends and the catalogue in
 * PaymentProductListModel. OnScreenShow sets up the tabs, selects one and connects;
 * OnProductsReceived keeps the prices, sorts the catalogue and has each tab build its cards. When
 * the catalogue changes, OnPaymentProductListModelChanged either asks the store again or rebuilds
 * the tabs from the prices at hand. A purchase is booked through PurchaseBook, and the show that
 * follows adds its gems.
 */
namespace ORV.Views;

/// <summary>The shop, with a tab each for gem packs, subscriptions and special offers.</summary>
public sealed class PaymentShopView : BasePaymentView<PaymentShopView.ShopTab>
{
    public CurrencyHudView PremiumCurrencyHud = null!;
    public CurrencyHudView KeyCurrencyHud = null!;
    public Salesman Salesman = null!;
    public TabHighlightComponent TabController = null!;
    public HighlightTab PremiumTab = null!;
    public HighlightTab SubscriptionsTab = null!;
    public HighlightTab SpecialOfferTab = null!;
    public ShopTabs.PremiumContentView PremiumTabContent = null!;
    public ShopTabs.SubscriptionContentView SubscriptionContentView = null!;
    public ShopTabs.SpecialOfferContentView SpecialOfferContentView = null!;

    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly IConnectionStatusService _connectionStatus = null!;
    [Inject] private readonly OfferWatch _offerWatch = null!;

    /// <summary>
    /// The last answer of the store, null until the first one comes. Hiding the shop does not clear
    /// it.
    /// </summary>
    private List<ProductWrapper>? _productWrapperList;

    /// <summary>The tab that the shop was opened on, whichever is chosen afterwards.</summary>
    private ShopTab _currentTab;

    /// <summary>The pages of the shop.</summary>
    public enum ShopTab
    {
        None,
        Premium,
        Subscriptions,
        SpecialOffer,
    }

    /// <summary>
    /// The tabs that are filled, cleared and switched together; one that is left out here gets none
    /// of this.
    /// </summary>
    private ShopTabs.ShopContentView[] Contents => [PremiumTabContent, SubscriptionContentView, SpecialOfferContentView];

    /// <summary>The popup of an offer takes the store over, and leaves it unconnected.</summary>
    public override void OnScreenMoveToForeground()
    {
        // Connects only while the shop is active, so that a hidden shop does not take the store
        // from another view.
        if (!IsConnectedToPayment && GameObject.ActiveInHierarchy)
            ConnectToPayment();
    }

    public override void OnScreenHide()
    {
        // Must come before _currentTab is reset, or the closing would go unreported. The condition
        // is the same as at the opening, so that the two messages form a pair.
        if (_currentTab == ShopTab.Premium)
            MessageBroker.Pub(RequestMapping.trackingShopClose());
        _currentTab = ShopTab.None;
        foreach (var content in Contents)
            content.Clear();
        base.OnScreenHide();
        _offerWatch.End(this);
        PremiumCurrencyHud.HideView();
        KeyCurrencyHud.HideView();
    }

    protected override void OnScreenShow(ShopTab viewData)
    {
        if (!_connectionStatus.IsOnlineAndHasServerConnection())
        {
            Close();
            UiService.Show(ScreenType.Connect);
            return;
        }

        Subscribe<UiService>().BindButton(CloseButton, Close);
        Listen<PaymentProductListModel>(_ => OnPaymentProductListModelChanged());
        PremiumTab.SetAction(() => UpdateContentView(PremiumTabContent));
        SubscriptionsTab.SetAction(() => UpdateContentView(SubscriptionContentView));
        SpecialOfferTab.SetAction(() => UpdateContentView(SpecialOfferContentView));

        bool hasOffers = _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.offers_tab);
        SpecialOfferTab.GameObject.SetActive(hasOffers);
        // Without the feature flag the tab of the offers is hidden, so a request for it lands on
        // the gem packs.
        ShowTab(viewData == ShopTab.SpecialOffer && !hasOffers ? ShopTab.Premium : viewData);
        ConnectToPayment();
        _offerWatch.Begin(this);
        PremiumCurrencyHud.ShowView();
        KeyCurrencyHud.ShowView();
        Salesman.Greet();
        if (_currentTab == ShopTab.Premium)
            MessageBroker.Pub(RequestMapping.trackingShopOpen());
    }

    protected override void OnProductsReceived(List<ProductWrapper> products)
    {
        _productWrapperList = products;
        // An empty answer leaves the tabs as they are. It has been stored all the same, so at the
        // next change of the catalogue each code counts as unpriced and a connected shop asks the
        // store again.
        if (products.Count == 0)
            return;

        var catalogue = ModelCache.Get<PaymentProductListModel>();
        // The negated ticks put the latest end date first; equal dates are ordered by code.
        Sort(catalogue.Subscriptions, offer => (-offer.Product.EndDate.Ticks, offer.Product.Code));
        Sort(catalogue.Products, pack => pack.Amount);
        // False sorts before true, so bundles that are not permanent lead, the one that ends
        // soonest first, and equal dates go by gem price. One that ends tomorrow stands before one
        // that ends next week, and both before a permanent one.
        Sort(catalogue.Bundles, offer => (offer.IsPermanent(), offer.Product.EndDate, offer.PremiumCost));
        foreach (var content in Contents)
            content.Init(products, catalogue);
    }

    protected override void OnPurchaseSuccessful(string productId)
    {
        // Has to be asked before Record, which takes a one-time bundle out of the model.
        bool isOneTimeBundle = PaymentOfferService.GetBundleByProductId(productId)?.IsOneTimeOffer() == true;
        // Null stands for a product that the shop does not know; Record has then logged it and
        // asked the server. A product with 0 gems passes on.
        if (Purchases.Record(productId) is not { } gems)
            return;

        if (isOneTimeBundle)
            ShowTab(_currentTab);
        ShowPremiumPurchasedAnimation(gems, animationFinishedCallback: null);
    }

    private static void Sort<TItem, TKey>(List<TItem> items, Func<TItem, TKey> getKey)
    {
        // ToList is needed because OrderBy is lazy and would otherwise read the list after Clear
        // has emptied it. The model's own list is refilled, so whoever holds it sees the new
        // order.
        var sorted = items.OrderBy(getKey).ToList();
        items.Clear();
        items.AddRange(sorted);
    }

    /// <summary>
    /// None selects the gem packs as Premium does, but _currentTab keeps None, and the tracking of
    /// opening and closing looks for Premium.
    /// </summary>
    private void ShowTab(ShopTab tab)
    {
        TabController.SelectTab(tab switch
        {
            ShopTab.None or ShopTab.Premium => PremiumTab,
            ShopTab.Subscriptions => SubscriptionsTab,
            ShopTab.SpecialOffer => SpecialOfferTab,
            _ => throw new ArgumentOutOfRangeException(nameof(tab), tab, null),
        });
        _currentTab = tab;
    }

    private void UpdateContentView(ShopTabs.ShopContentView shown)
    {
        CloseButton.Interactable = true;
        foreach (var content in Contents)
            content.SetContentActive(content == shown);
    }

    private void OnPaymentProductListModelChanged()
    {
        // Before the first answer there are no prices to show; OnProductsReceived fills the tabs
        // when it comes.
        if (_productWrapperList is not { } products)
            return;

        // The store has to be asked for the price of an offer that has just begun.
        var codes = PaymentOfferService.GetBackendProductIdentifiers();
        // Codes a, b and c against prices for a and b leave c, so the store is asked again. While
        // a popup holds the store the tabs make do with the old prices, and
        // OnScreenMoveToForeground reconnects later.
        if (IsConnectedToPayment && codes.Except(products.Select(product => product.Id)).Any())
            ConnectToPayment();
        else
            OnProductsReceived(products);
    }
}
