using System.Globalization;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Stages as sources: those that the player has been to and can play again, the cheapest first.</summary>
public class ItemSearchStageProvider : IItemSearchProvider
{
    public const string Type = "stage";

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public string GetItemSearchType() => Type;

    public int Compare(ItemSearchSourceDefinition a, ItemSearchSourceDefinition b) =>
        a.Type == Type && b.Type == Type ? GetWaterCostForItemSearch(a) - GetWaterCostForItemSearch(b) : 0;

    public bool Filter(ItemSearchSourceDefinition a) =>
        GetStageFromItemSearchSource(a) is { } stage
        && _islandMapService.IsStageVisited(stage.StageId)
        && !_stageService.IsCampStage(stage)
        && stage.StageId != _islandMapService.GetTutorialStageDefinition()?.StageId
        && stage.StageId != _islandMapService.GetPetStageDefinition()?.StageId;

    public StageDefinitionModel? GetStageFromItemSearchSource(ItemSearchSourceDefinition source)
    {
        if (int.TryParse(source.Definition, CultureInfo.InvariantCulture, out int id))
            return _islandMapService.GetStageDefinition(id);

        LoggingService.LogError($"Could not parse int {source.Definition} in ItemSearchStageProvider with type {source.Type}.");
        return null;
    }

    /// <summary>The first pet waits in a pen with its own charms. It is won only once, so this is no common source.</summary>
    public string? TellOfPen(string charms) =>
        _islandMapService.GetPetStageDefinition() is { } stage
        && !_islandMapService.IsStageVisited(stage.StageId)
        && stage.PossibleLoot.Exists(loot =>
            _balancingService.GetItemDefinition(loot).PurseReward.Exists(reward => reward.type == charms))
            ? _localizationService.GetFormattedString("Pets.CharmsInPen", _islandMapService.GetStageNameTranslation(stage))
            : null;

    public int GetWaterCostForItemSearch(ItemSearchSourceDefinition source) =>
        _balancingService.GetRegionDefinition(RequireStage(source).Region).WaterCosts;

    /// <summary>The answer is published as a <see cref="StageModel"/>.</summary>
    public void RequestStageForFarming(ItemSearchSourceDefinition source, Action? failed = null) =>
        _islandMapService.RequestStageDataFromBackend(RequireStage(source).StageId, failed);

    /// <summary>For a source that has passed the filter.</summary>
    public StageDefinitionModel RequireStage(ItemSearchSourceDefinition source) =>
        GetStageFromItemSearchSource(source) ?? throw new KeyNotFoundException($"The island has no stage {source.Definition}.");
}
