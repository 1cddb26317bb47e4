/*
 * Converts the events of a finished farming run, puts buffs and injuries in front and hands the
 * list to the farming service. The model is reused from run to run, so its events are replaced and
 * its recipes cleared before the service sees it.
 */
using ORV.Rules;
using static ORV.Models.FarmingEventModel;

namespace ORV.Builder;

/// <summary>Lines up what happened on a farming run for its playback.</summary>
public sealed class FarmingModelBuilder : BaseModelBuilder<FarmingModel>
{
    private FarmingService _farmingService = null!;

    [Inject]
    public void AfterInject(FarmingService farmingService) => _farmingService = farmingService;

    protected override void RegisterConverters() => RegisterConverter<Proto.FarmingComplete>(CreateOrUpdateFarmingModel);

    private FarmingModel CreateOrUpdateFarmingModel(Proto.FarmingComplete wire)
    {
        // True sorts before false in descending order, and the sort is stable, so both groups keep
        // the server's order: A, FoodBuff, B, Injury becomes FoodBuff, Injury, A, B.
        var buffsFirst = wire.events.Select(CreateEvent)
            .OrderByDescending(happening => happening.Trigger is FarmingTrigger.FoodBuff or FarmingTrigger.Injury)
            .ToList();

        var farming = GetOrInit<FarmingModel>();
        farming.Events.ReplaceWith(buffsFirst);
        // Without this, recipes from the previous run would still be listed.
        farming.UnlockedRecipes.Clear();
        _farmingService.InitWithProtoEvents(farming.Events);
        return farming;
    }

    /// <summary>
    /// An empty definition id on the wire means that there is none, so it becomes null without a
    /// lookup.
    /// </summary>
    private FarmingEventModel CreateEvent(Proto.FarmingEvent wire) => new()
    {
        Trigger = wire.trigger.ToModel(),
        Value = wire.value,
        Badge = wire.badge,
        ItemDefinition = wire.itemDefinition.Length == 0 ? null : Balancing.GetItem(wire.itemDefinition),
        SkillDefinition = wire.skillDefinition.Length == 0 ? null : BalancingService.GetSkillDefinition(wire.skillDefinition),
        BuffDefinition = wire.buffDefinition.Length == 0 ? null : Balancing.GetBuff(wire.buffDefinition),
        HazardDefinition = wire.hazardDefinition.Length == 0 ? null : Balancing.GetHazard(wire.hazardDefinition),
        EnemyDefinitions = wire.enemyDefinitions.ConvertAll(Balancing.GetEnemy),
        Item = wire.item is null ? null : Records.ConvertItemToInventoryItem(wire.item),
        PerkType = WireEnums.ToPerkType(wire.perkType),
        KnowledgeType = wire.knowledgeType,
    };
}
