/*
 * Credits knowledge to the character, either from a point found in a stage or from a purchase.
 * UseKnowledgePoint takes one load from the point, shows the loot, applies the perk and reports
 * the discovery. PurchaseKnowledge runs TryPurchase, which charges the premium currency before it
 * sends the request and adds the amounts, and then tells the caller the outcome. The single-type
 * overloads wrap their arguments in a dictionary and use the same path.
 */
using ORV.Helpers;
using ORV.Objectives.Events;
using static ORV.Models.BalancingModel;
using KnowledgeType = ORV.Proto.KnowledgeType;

namespace ORV.Services;

/// <summary>Owns knowledge, which pays for skills: it is found in stages and bought with premium currency.</summary>
public class KnowledgepointService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    /// <summary>
    /// False for null as well as for a point whose load is used up.
    /// </summary>
    public virtual bool CanUseKnowledgePoint(KnowledgePointModel? knowledgePoint) => knowledgePoint is { Load: > 0 };

    public virtual void UseKnowledgePoint(KnowledgePointModel? knowledgePoint)
    {
        if (knowledgePoint is null || !CanUseKnowledgePoint(knowledgePoint))
            return;

        // The load falls before the event is published, so subscribers find the remaining load on
        // the point.
        knowledgePoint.Load--;
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.XPIndicator);
        // The loot shown carries the point's own amount, while the amount credited below is what
        // TryApplyPerk returns.
        _lootFeedbackService.SpawnLootFeedback(CreateFakeLootItem(knowledgePoint));
        _messageBroker.Pub(new KnowledgePointUsedEvent(knowledgePoint));
        int gained = _characterService.TryApplyPerk(PerkType.ExtraKnowledge, knowledgePoint.Amount);
        Character.Knowledge.Add(knowledgePoint.Type, gained);
        _characterService.GainRankingPoints(knowledgePoint.RegionDefinition.RankingPoints);
        _messageBroker.Pub(RequestMapping.encounterDiscoverKnowledge());
    }

    /// <summary>
    /// Gives no outcome back; callers who need it use the overload with the callback.
    /// </summary>
    public void PurchaseKnowledge(KnowledgeType type, int amount) => PurchaseKnowledge(new() { [type] = amount });

    /// <param name="done">Hears once whether the purchase was made.</param>
    public void PurchaseKnowledge(Dictionary<KnowledgeType, int> amounts, Action<bool>? done = null)
    {
        bool wasBought = TryPurchase(amounts);
        // Called before this method returns, on refusal as well as on success, and after the
        // character has been updated.
        done?.Invoke(wasBought);
    }

    public Proto.Knowledge ConvertToProto(KnowledgeType type, int amount) => ConvertToProto(new() { [type] = amount });

    /// <summary>
    /// Types missing from the dictionary are sent as 0, so callers may pass only what was picked.
    /// </summary>
    public Proto.Knowledge ConvertToProto(Dictionary<KnowledgeType, int> amounts) => new()
    {
        animal = amounts.GetValueOrDefault(KnowledgeType.ANIMAL),
        plant = amounts.GetValueOrDefault(KnowledgeType.PLANT),
        ancient = amounts.GetValueOrDefault(KnowledgeType.ANCIENT),
        technology = amounts.GetValueOrDefault(KnowledgeType.TECHNOLOGY),
        elemental = amounts.GetValueOrDefault(KnowledgeType.ELEMENTAL),
    };

    /// <summary>Stands for the point's knowledge where loot is shown; it never enters an inventory.</summary>
    public InventoryItemModel CreateFakeLootItem(KnowledgePointModel knowledgePoint)
    {
        var definition = new ItemDefinition { Type = knowledgePoint.Type.ToString(), AutoConsume = true };
        // The definition holds the whole amount, which is why the item's count is 1: a point worth
        // 5 is one item with 5 knowledge.
        definition.Knowledge.Add(knowledgePoint.Type, knowledgePoint.Amount);
        return new InventoryItemModel { ItemDefinition = definition, Count = 1 };
    }

    private bool TryPurchase(Dictionary<KnowledgeType, int> amounts)
    {
        int total = amounts.Values.Sum();
        // Checked before the payment, so an empty selection is logged and refused without touching
        // the currency.
        if (total < 1)
        {
            LoggingService.LogError("Attempted to buy 0 knowledge.");
            return false;
        }

        // A refused payment ends here, with no request sent and no knowledge added.
        if (!_currencyService.PayWithPremium(total * _balancingService.GetPremiumKnowledgePrice()))
            return false;

        _messageBroker.Pub(RequestMapping.characterBuyKnowledge(ConvertToProto(amounts)));
        // The amounts are added right after the request is published, without waiting for an
        // answer.
        foreach (var (type, amount) in amounts)
            Character.Knowledge.Add(type, amount);
        // Published after the loop, so listeners see the full new amounts; the knowledge shop
        // marks its rows as outdated on this message.
        _messageBroker.Pub(Character);
        return true;
    }
}
