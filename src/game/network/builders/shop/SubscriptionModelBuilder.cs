/*
 * Converts the subscriptions that the server sends and swaps them in for the whole list in the
 * model, so one that the server no longer sends disappears. The list is converted completely
 * before ReplaceWith runs, and a failing entry therefore leaves the old list standing.
 */
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Keeps the player's subscriptions as the server has them.</summary>
public sealed class SubscriptionModelBuilder : BaseModelBuilder<SubscriptionModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Subscriptions>(CreateOrUpdate);

    private SubscriptionModel CreateOrUpdate(Proto.Subscriptions wire)
    {
        var model = GetOrInit<SubscriptionModel>();
        model.ActiveSubscriptions.ReplaceWith(wire.subscriptions.ConvertAll(ConvertSubscription));
        return model;
    }

    private static SubscriptionModel.PremiumSubscription ConvertSubscription(Proto.Subscription wire) => new()
    {
        Id = wire.id,
        Definition = wire.definition ?? "",
        Expiration = TimeUtils.FromUnixTimeOrDefault(wire.expiration),
        LastClaim = TimeUtils.FromUnixTimeOrDefault(wire.last_claimed),
        Premium = wire.premium,
    };
}
