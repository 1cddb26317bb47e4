/*
 * Holds what the shop's tabs share. Init empties the container and lets the subclass's Fill build
 * the entries, for which AddPackage, FindLink and AddEntry are the tools. A product id leads to a
 * resource link, the link to a prefab, and the prefab's IPaymentShopEntry component takes the
 * product.
 */
using static ORV.Views.PaymentShopView;

namespace ORV.Views.ShopTabs;

/// <summary>One tab of the shop. A link for each product or offer names the template of its entry.</summary>
public abstract class ShopContentView : Component
{
    public GameObject Container = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    [Inject] protected PaymentOfferService PaymentOfferService { get; private set; } = null!;

    public void SetContentActive(bool isActive) => GameObject.SetActive(isActive);

    public void Clear() => _instantiationService.DestroyAllChildren(Container);

    public void Init(List<ProductWrapper> products, PaymentProductListModel model)
    {
        // Without this, a second Init would add its entries below the old ones.
        Clear();
        Fill(products, model);
    }

    protected abstract void Fill(List<ProductWrapper> products, PaymentProductListModel model);

    /// <summary>
    /// Adds one product's entry, but only if its link names this very tab; a mismatch is logged and
    /// nothing is added. tabName serves the log text alone.
    /// </summary>
    protected void AddPackage(ProductWrapper product, PaymentProductListModel model, ShopTab tab, string tabName)
    {
        if (FindLink(product.Id, "package") is not { } link)
            return;

        if (link.TabToUse == tab)
            AddEntry(link).GetComponent<IPaymentShopEntry>()!.Init(product, model);
        else
            LoggingService.LogError($"The package '{product.Id}' should not be displayed in the {tabName} tab!");
    }

    /// <summary>
    /// Looks a link up by its key and logs an error if it does not exist; kind only words that
    /// message. Callers have to handle null.
    /// </summary>
    protected PaymentShopConfigurationResourceLink? FindLink(string key, string kind)
    {
        var link = _links.Get<PaymentShopConfigurationResourceLink>(key);
        if (!link.Exists())
            LoggingService.LogError($"ResourceLink not found for {kind}: '{key}', skipping.");
        return link;
    }

    protected GameObject AddEntry(PaymentShopConfigurationResourceLink link) =>
        _instantiationService.InstantiatePrefabAsChild(link.EntryPrefab!, Container);
}
