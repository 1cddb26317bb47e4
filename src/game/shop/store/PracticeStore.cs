/*
 * Plays the foreign payment library for the proxies in PaymentSDK. StandBehind puts it behind the
 * bridge, OpenAt gives it the counter of the running game, and registration gives it a setup.
 * PurchaseProduct then asks the player and has the server confirm; the game's acknowledgement
 * leads to Settle, and End clears the purchase. CurrentPayment holds the purchase under way, and
 * CurrentInterruptedPurchase one that broke off while settling, which can be continued or
 * cancelled. Outcomes reach the game through Report.
 */
using PaymentSDK;
using RuntimeSDK;
using static PaymentSDK.QMPurchaseEvent;

namespace ORV.Store;

/// <summary>Our own store behind the payment library's interface. It takes no money, and answers in a later frame.</summary>
/// <remarks>
/// A purchase is asked, confirmed on the server, acknowledged by the game, and settled on the server. Every way out of it
/// ends with "completed". The bridge finds the public members by their names.
/// </remarks>
public sealed class PracticeStore
{
    private readonly List<(QMPurchaseEvent Event, ForeignCallback Target)> _targets = [];
    private StoreCounter? _counter;
    /// <summary>
    /// True from the game's acknowledgement until End, so that a repeated acknowledgement does not
    /// settle the same purchase twice.
    /// </summary>
    private bool _isSettling;

    public StoreFault Fault { get; set; }
    public StoreSetup? Setup { get; private set; }
    public bool IsConnected { get; private set; }
    public World CurrentActivity => World.Current;
    /// <summary>
    /// Null until RegisterPurchaseController has stored a setup, which is why the game must
    /// register before it asks for the controller.
    /// </summary>
    public PracticeStore? PurchaseController => Setup is null ? null : this;
    public ForeignList LocalProducts { get; private set; } = new();
    public ForeignList PurchasableProducts { get; private set; } = new();
    public StorePayment? CurrentPayment { get; private set; }

    /// <summary>Confirmed, but not known to be settled.</summary>
    public StorePayment? CurrentInterruptedPurchase { get; private set; }

    public bool HasInterruptedPurchase => CurrentInterruptedPurchase is not null;
    public ForeignList RestorablePayments => HasInterruptedPurchase ? new([CurrentInterruptedPurchase]) : new();

    /// <summary>
    /// Looking up products and buying need the counter, so both throw before OpenAt has been
    /// called; connecting does not.
    /// </summary>
    private StoreCounter Counter => _counter ?? throw new InvalidOperationException("The store has no counter.");

    public void StandBehind(ObjectBridge bridge)
    {
        // This one object answers the static calls of both classes: CurrentActivity for the
        // player, PurchaseController and the registration for the controller.
        bridge.DefineStatics(Activity.PlayerClassName, this);
        bridge.DefineStatics(QMPurchaseController.ClassName, this);
        bridge.Define(QMPurchaseConfig.ClassName, _ => new StoreBuyer());
        bridge.Define(QMProduct.ClassName, _ => new StoreProduct());
        bridge.Define(
            QMPaymentConfig.ClassName,
            given => new StoreSetup((int)given[0]!, (string)given[1]!, (int)given[2]!, (bool)given[3]!));
    }

    /// <summary>For each start of the game. What the last one has left open, the server settles at the login.</summary>
    public void OpenAt(StoreCounter counter) =>
        (_counter, CurrentPayment, CurrentInterruptedPurchase, _isSettling) = (counter, null, null, false);

    public void RegisterPurchaseController(World activity, StoreSetup setup) => Setup = setup;

    public void AddTarget(ForeignCallback target, int purchaseEvent) => _targets.Add(((QMPurchaseEvent)purchaseEvent, target));

    public void RemoveTarget(int purchaseEvent, ForeignCallback target) =>
        _targets.Remove(((QMPurchaseEvent)purchaseEvent, target));

    public void Connect()
    {
        // Worked out at each Connect, so a Fault set afterwards does not change IsConnected until
        // the next one.
        IsConnected = Fault != StoreFault.Unreachable;
        Report(IsConnected ? QMPurchaseEventConnectedToService : QMPurchaseEventFailedToConnectToService);
    }

    public void RequestPurchasableProductsForLocalProductsByStrings(ForeignList productIds)
    {
        if (Fault == StoreFault.NoProducts)
        {
            Report(QMPurchaseEventRequestingProductsFailed);
            return;
        }

        // Find gives null for an id that is not for sale. Asked for "a", "a" and "b" with only "a"
        // on the list, Distinct leaves two ids, found holds a product and a null, and one product
        // is purchasable. Both events are then reported, unknown products first.
        var found = productIds.Items.Cast<string>().Distinct().Select(Counter.Find).ToList();
        (LocalProducts, PurchasableProducts) = (productIds, new ForeignList(found.OfType<StoreProduct>()));
        if (found.Contains(null))
            Report(QMPurchaseEventUnknownProductsFound);
        Report(QMPurchaseEventPurchasableProductsUpdated);
    }

    public void RequestPendingPurchases() => Report(QMPurchaseEventPendingPurchasesUpdated);

    public void PurchaseProduct(StoreProduct product, string? developerPayload, StoreBuyer buyer)
    {
        // One purchase at a time: the open one comes first.
        if (HasInterruptedPurchase)
        {
            Report(QMPurchaseEventPendingPurchasesUpdated, QMPurchaseEventCompleted);
            return;
        }

        CurrentPayment = new StorePayment(product.ProductId, buyer.PlayerId, buyer.Market, buyer.World);
        // Nothing is confirmed until the player answers. Saying no and a made-up refusal both end
        // here without a word to the server.
        Counter.Ask(product, isWanted =>
        {
            if (!isWanted)
                End(QMPurchaseEventCancelled, QMPurchaseEventCompleted);
            else if (Fault == StoreFault.Declines)
                End(QMPurchaseEventFailed, QMPurchaseEventCompleted);
            else
                Counter.Confirm(product.ProductId, () => Report(QMPurchaseEventPurchased), Withdraw);
        });
    }

    public void DidReceivePremiumCurrencyForProductWithExternalProductIdentifier(string productId)
    {
        // Only the current payment can be acknowledged, and only once. With no payment,
        // CurrentPayment?.ProductId is null and matches no real id.
        if (_isSettling || CurrentPayment?.ProductId != productId)
            return;

        _isSettling = true;
        if (Fault == StoreFault.BreaksOff)
            BreakOff();
        else
            Counter.Settle(productId, () => End(QMPurchaseEventCompleted, QMPurchaseEventFinished), BreakOff);
    }

    /// <summary>
    /// Makes the interrupted purchase current again and repeats "purchased". It has been confirmed
    /// already, so the game only needs to acknowledge it once more to have it settled.
    /// </summary>
    public void ContinueInterruptedPurchase()
    {
        if (!HasInterruptedPurchase)
            return;

        (CurrentPayment, CurrentInterruptedPurchase) = (CurrentInterruptedPurchase, null);
        Report(QMPurchaseEventPurchased);
    }

    public void CancelInterruptedPurchase()
    {
        if (!HasInterruptedPurchase)
            return;

        // Tells the server, but reports no event to the game.
        CurrentInterruptedPurchase = null;
        Counter.Cancel();
    }

    /// <summary>This store keeps no failed purchases apart from interrupted ones.</summary>
    public void CompleteFailedPurchase() => CancelInterruptedPurchase();

    /// <summary>The server may have confirmed it although its answer was no good.</summary>
    private void Withdraw()
    {
        Counter.Cancel();
        End(QMPurchaseEventFailed, QMPurchaseEventCompleted);
    }

    /// <summary>
    /// Reached when settling fails, or is made to by StoreFault.BreaksOff. The payment must be put
    /// aside before End, which sets CurrentPayment to null.
    /// </summary>
    private void BreakOff()
    {
        CurrentInterruptedPurchase = CurrentPayment;
        End(QMPurchaseEventFailedAsRestorable, QMPurchaseEventCompleted);
    }

    /// <summary>
    /// Clears the state before reporting, so that a callback which starts the next purchase finds
    /// the store free.
    /// </summary>
    private void End(params QMPurchaseEvent[] events)
    {
        (CurrentPayment, _isSettling) = (null, false);
        Report(events);
    }

    /// <summary>
    /// Posting defers the callbacks until the caller has returned. Targets are looked up only when
    /// the post runs, event by event in the order given. FindAll copies the matches, so a target
    /// may remove itself while it is being called.
    /// </summary>
    private void Report(params QMPurchaseEvent[] events) => World.Current.Post(() =>
    {
        foreach (var (_, target) in events.SelectMany(reported => _targets.FindAll(known => known.Event == reported)))
            target.Send("");
    });
}
