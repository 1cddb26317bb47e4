/*
 * Turns the product list that the server sends into the shop's model. Each offer on the wire
 * becomes a bundle, a subscription or a building offer, and the finished offers are then divided
 * by their class among three lists, next to a fourth for plain products. All of the conversion
 * runs before the model is fetched, so an exception in it leaves the previous lists as they were.
 */
using ORV.Tools;
using static ORV.Models.PaymentProductListModel;

namespace ORV.Builder;

/// <summary>Sorts what the shop sells by its kind.</summary>
public sealed class PaymentProductListModelBuilder : BaseModelBuilder<PaymentProductListModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.PaymentProductList>(CreateOrUpdate);

    private PaymentProductListModel CreateOrUpdate(Proto.PaymentProductList wire)
    {
        var products = wire.products.ConvertAll(GetProductFromProto);
        var offers = wire.offers.ConvertAll(ConvertOffer);

        var model = GetOrInit<PaymentProductListModel>();
        model.Products.ReplaceWith(products);
        // OfType also drops the nulls that ConvertOffer returns for an offer of no known kind: a
        // bundle, an unknown offer and a subscription give one entry here and one in the next
        // list.
        model.Bundles.ReplaceWith([.. offers.OfType<PaymentBundle>()]);
        model.Subscriptions.ReplaceWith([.. offers.OfType<PaymentSubscription>()]);
        model.BuildingOffers.ReplaceWith([.. offers.OfType<PaymentBuildingOffer>()]);
        return model;
    }

    private BasePaymentOffer? ConvertOffer(Proto.PaymentOffer wire)
    {
        if (CreateOfferOfKind(wire) is not { } offer)
            return null;

        offer.OfferId = wire.id;
        // An offer sent without a product still gets one, with an empty code, so Product is not
        // null.
        offer.Product = GetProductFromProto(wire.product ?? new Proto.PaymentProduct());
        // Building offers leave both premium prices at the model's defaults.
        if (offer is not PaymentBuildingOffer)
        {
            offer.PremiumCost = wire.premium_cost;
            offer.PremiumRegularCost = wire.premium_cost_regular;
        }

        return offer;
    }

    /// <summary>
    /// The first part that is set decides the kind, tested in the order bundle, subscription,
    /// building offer.
    /// </summary>
    private BasePaymentOffer? CreateOfferOfKind(Proto.PaymentOffer wire) => wire switch
    {
        { bundle: { } bundle } => new PaymentBundle
        {
            Type = bundle.type ?? "",
            Items = Records.ConvertItems(bundle.items),
            HighlightedItem = bundle.highlighted is null ? null : Records.ConvertItemToInventoryItem(bundle.highlighted),
        },
        { subscription: { } subscription } => new PaymentSubscription
        {
            Type = subscription.type ?? "",
            Duration = subscription.subscription_duration,
            Discount = subscription.discount,
        },
        { buildingOffer: { } building } => new PaymentBuildingOffer
        {
            Type = building.type ?? "",
            Building = building.building ?? "",
            BuildingLevel = building.building_level,
            Discount = building.discount,
        },
        _ => null,
    };

    private static PaymentProduct GetProductFromProto(Proto.PaymentProduct wire) => new()
    {
        Code = wire.code ?? "",
        StartDate = TimeUtils.FromUnixTimeOrDefault(wire.start_date),
        EndDate = TimeUtils.FromUnixTimeOrDefault(wire.end_date),
        Amount = wire.amount,
    };
}
