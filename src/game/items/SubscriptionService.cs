namespace ORV.Services;

/// <summary>Pays out subscriptions. None can be bought yet, so nothing is ever claimable.</summary>
public class SubscriptionService
{
    public virtual bool HasClaimable() => false;
}
