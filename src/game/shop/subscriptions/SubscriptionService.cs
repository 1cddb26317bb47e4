using static ORV.Models.SubscriptionModel;

namespace ORV.Services;

/// <summary>Keeps the player's subscriptions, each of which pays gems once on every day of the server.</summary>
public class SubscriptionService
{
    private const int AllSubscriptions = -1;

    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private DateTime Now => _timeManager.GetCurrentServerTime();

    /// <summary>The purchase itself pays for its first day.</summary>
    public void Add(PaymentProductListModel.PaymentSubscription offer) => GetActives().Add(new PremiumSubscription
    {
        Definition = offer.Type,
        Expiration = Now.AddSeconds(offer.Duration),
        LastClaim = Now,
        Premium = offer.Product.Amount,
    });

    public List<PremiumSubscription> GetActives() => _modelCache.Get<SubscriptionModel>().ActiveSubscriptions;

    /// <summary>One that has expired stays in the list until the next start, and does not count.</summary>
    public PremiumSubscription? FindActive(string type) =>
        GetActives().Find(subscription => subscription.Definition == type && Now < subscription.Expiration);

    public List<PremiumSubscription> GetClaimable() => GetActives().FindAll(subscription => subscription.IsRunning(Now));

    public virtual bool HasClaimable() => GetClaimable().Count > 0;

    /// <returns>The gems, which the caller adds.</returns>
    public int ClaimAll()
    {
        var claimable = GetClaimable();
        claimable.ForEach(subscription => subscription.LastClaim = Now);
        _messageBroker.Pub(RequestMapping.subscriptionClaim(new() { id = AllSubscriptions }));
        return claimable.Sum(subscription => subscription.Premium);
    }
}
