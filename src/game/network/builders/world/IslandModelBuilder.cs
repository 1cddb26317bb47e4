/*
 * Converts the stages of the island map, checks them as a whole, puts them into the model and
 * saves that as XML. A fault stops the update before the model is fetched, so neither the island
 * in memory nor the saved one is replaced by a bad set. Saving comes last because it writes the
 * versions and the starting stage too.
 */
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Takes over the nodes of the island map and saves them for the next start.</summary>
public sealed class IslandModelBuilder : BaseModelBuilder<IslandModel>
{
    private EngineApplicationWrapper _application = null!;

    [Inject]
    public void AfterInject(EngineApplicationWrapper application) => _application = application;

    protected override void RegisterConverters() => RegisterConverter<Proto.Island>(CreateOrUpdateIslandModel);

    private IslandModel CreateOrUpdateIslandModel(Proto.Island wire)
    {
        var stages = wire.stages.ConvertAll(CreateStageDefinitionModel);
        // The check needs the complete list and the balancing data, which is why it does not run
        // stage by stage.
        if (DataSetRules.FindFault(stages, Balancing) is { } fault)
            throw new InvalidDataException(fault);

        var island = GetOrInit<IslandModel>();
        island.AllStages.ReplaceWith(stages);
        (island.Version, island.Server) = island.Announced;
        island.ClientVersion = _application.AppVersion;
        // If several stages are camps, the last one in the list wins; if there is none, the
        // previous starting stage stays.
        if (island.AllStages.FindLast(stage => stage.Type == Proto.StageDefinition.Type.CAMP) is { } camp)
            island.StartingStageDefinition = camp;

        ConfigurationService.SaveXml(island);
        return island;
    }

    private StageDefinitionModel CreateStageDefinitionModel(Proto.StageDefinition wire) => new()
    {
        StageId = wire.id,
        LocaId = wire.loca_id,
        Biome = wire.biome,
        Type = wire.type,
        XPosition = wire.x,
        YPosition = wire.y,
        ConnectedNodes = [.. wire.connections],
        Region = wire.region ?? "",
        KnowledgeType = wire.knowledge,
        PossibleLoot = [.. wire.possible_loot],
        StarsRequired = wire.stars_required,
        IsCancelable = wire.cancelable,
        AllowedPlayThroughs = wire.allowed_playthroughs,
        UnlockFeature = wire.unlockFeature ?? "",
        FeatureFlag = wire.feature_flag,
        ClientVersion = wire.client_version,
        CoopOnly = wire.coop_only,
        ReviveEnabled = wire.revive_enabled,
        Currency = Balancing.Currencies.GetValueOrDefault(wire.currency),
    };
}
