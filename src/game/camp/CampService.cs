using ORV.Messaging;
using ORV.Models;
using ORV.Rules;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Tells what the camp's buildings give, and makes new ones available.</summary>
public class CampService
{
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;

    private CampModel Camp => _modelCache.Get<CampModel>();

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, ModelCache modelCache)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
    }

    /// <summary>0 for a building that is not built.</summary>
    public int GetBuildingLevel(BuildingDefinition building) => Camp.BuildingLevels.GetValueOrDefault(building);

    public int GetFunctionsSumForBuildingCategory(BuildingDefinition.BuildingCategory category) =>
        CampRules.GetFunctionSum(Camp.BuildingLevels, category);

    public Sprite? GetSpriteForBuilding(BuildingDefinition building, int level) =>
        _resourceLinkingService.Get<BuildingResourceLink>(building.Type)?.Icons is { Length: > 0 } icons
            ? icons[Math.Clamp(level - 1, 0, icons.Length - 1)]
            : null;

    /// <summary>A building that is not built yet shows its first level.</summary>
    public Sprite? GetSpriteForCurrentBuildingLevel(BuildingDefinition building) =>
        GetSpriteForBuilding(building, Camp.BuildingLevels.GetValueOrDefault(building));

    /// <summary>
    /// The building joins at level 0, ready to be built. The server unlocks it by its own rules and is not told.
    /// </summary>
    public void UnlockBuilding(BuildingDefinition building)
    {
        if (!Camp.BuildingLevels.TryAdd(building, 0))
            return;

        _messageBroker.Pub(Camp);
        Unbuilt.Reached("The camp's news feed");
    }
}
