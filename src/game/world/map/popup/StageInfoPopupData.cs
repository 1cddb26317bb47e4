using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The stage that a popup presents, and what enters it once the popup has taken the price.</summary>
public record BaseStageInfoPopupData(
    StageModel StageModel,
    StageDefinitionModel StageDefinition,
    RegionDefinitionModel RegionDefiniton,
    Action<StageModel> StartStageAction);

/// <summary>A stage that is played alone and may be farmed; <paramref name="PreGrindingAction"/> runs before farming.</summary>
public sealed record StageInfoPopupData(
    StageModel StageModel,
    StageDefinitionModel StageDefinition,
    RegionDefinitionModel RegionDefiniton,
    Action<StageModel> StartStageAction,
    Action? PreGrindingAction) : BaseStageInfoPopupData(StageModel, StageDefinition, RegionDefiniton, StartStageAction);
