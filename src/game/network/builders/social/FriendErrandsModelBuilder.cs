/*
 * Turns an errand trader from the server into one board of the collection, keyed by the type of
 * its definition. Definition, refresh time and slots are converted first; only then is the board
 * looked up or created, so a failed conversion changes no board. The partner converter must have
 * been injected before an offer with an asking partner arrives.
 */
using ORV.Rules;
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Replaces the errands of one board and leaves the other boards alone.</summary>
public sealed class FriendErrandsModelBuilder : BaseModelBuilder<FriendErrandsCollectionModel>
{
    private CoopPartnerConverter _partners = null!;

    [Inject]
    public void AfterInject(CoopPartnerConverter partners) => _partners = partners;

    protected override void RegisterConverters() => RegisterConverter<Proto.ErrandTrader>(CreateOrUpdate);

    private FriendErrandsCollectionModel CreateOrUpdate(Proto.ErrandTrader wire)
    {
        var definition = Balancing.GetFriendErrand(wire.definition);
        var nextRefresh = TimeUtils.FromUnixTime(wire.next_refresh);
        var slots = wire.errand_slots.ConvertAll(slot => new FriendErrandSlot
        {
            SlotId = slot.slot_id,
            IsUnlocked = slot.is_unlocked,
            Offer = slot.offer is null ? null : ConvertProtoOffer(slot.offer),
        });

        var model = GetOrInit<FriendErrandsCollectionModel>();
        // TryAdd keeps a board that is already there, so a later message updates the same board
        // object and the new empty one is discarded.
        model.FriendErrandsCollection.TryAdd(definition.Type, new FriendErrandsModel());
        var board = model.FriendErrandsCollection[definition.Type];
        board.FriendErrandDefinition = definition;
        board.NextRefreshTime = nextRefresh;
        board.FriendErrandSlots.ReplaceWith(slots);
        return model;
    }

    /// <summary>
    /// The asker is not immortal and so keeps the id from the wire. Demands has exactly two
    /// entries, the first demand before the second.
    /// </summary>
    private FriendErrandOffer ConvertProtoOffer(Proto.ErrandOffer wire) => new()
    {
        IsSoldOut = wire.is_sold_out,
        IsSpecialErrand = wire.is_special_errand,
        CoopPartner = wire.errand_offerand is { } asker ? _partners.CreateCoopPartnerModel(asker, isImmortal: false) : null,
        Demands = [Records.ConvertItemToInventoryItem(wire.first_demand), Records.ConvertItemToInventoryItem(wire.second_demand)],
        CurrencyRewards = wire.currency_rewards.ConvertAll(Records.CreateCurrencyReward),
    };
}
