/*
 * Gives PracticeStore what it needs from the running game. Once injected, it hands itself to the
 * store, which from then on calls Find for products, Ask for the player's choice, and Confirm,
 * Settle and Cancel for the server.
 */
using Payment;

namespace ORV.Store;

/// <summary>Where the store meets the running game: its price list, its window, and its line to the server.</summary>
public sealed class StoreCounter
{
    private const string WindowTemplate = "templates/shop/store_window";

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;

    /// <summary>
    /// Opening the store with a new counter also drops any purchase the store still had under way.
    /// </summary>
    [Inject]
    public void AfterInject(PaymentModule module) => module.Store.OpenAt(this);

    /// <summary>
    /// Null if the catalogue cannot be loaded or has no ware with exactly this id; the store then
    /// reports an unknown product.
    /// </summary>
    public StoreProduct? Find(string productId) =>
        World.Current.Resources.Load<StoreCatalogue>(StoreCatalogue.Path)?.Wares.Find(ware => ware.Id == productId) is { } found
            ? new StoreProduct
            {
                ProductId = productId,
                ProductName = _localizationService.GetTranslation(found.NameKey),
                FormattedPrice = _localizationService.GetCountedStringFormatted("Store.Price", found.Doubloons),
            }
            : null;

    public void Ask(StoreProduct product, Action<bool> answered)
    {
        var window = _instantiationService.InstantiatePrefab(World.Current.Resources.Load<GameObject>(WindowTemplate))!;
        window.RequireComponent<StoreWindow>().Ask(product, isWanted =>
        {
            // The window goes before the answer is passed on, so the steps that follow do not run
            // beneath it.
            _instantiationService.DestroyInstance(window);
            answered(isWanted);
        });
    }

    public void Confirm(string productId, Action confirmed, Action failed) =>
        _networkManager.SendMessage(RequestMapping.storeConfirm(new() { type = productId }), confirmed, failed);

    public void Settle(string productId, Action settled, Action failed) =>
        _networkManager.SendMessage(RequestMapping.storeSettle(new() { type = productId }), settled, failed);

    /// <summary>
    /// Carries no product id and no callbacks, so the store does not learn whether it succeeded.
    /// </summary>
    public void Cancel() => _networkManager.SendMessage(RequestMapping.storeCancel());
}
