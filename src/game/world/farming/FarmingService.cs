using ORV.Models;
using ORV.UI;
using static ORV.Models.FarmingEventModel;

namespace ORV.Services;

/// <summary>Knows which stages may be farmed, and works out how a run has ended.</summary>
public class FarmingService
{
    public const int RequiredStarsForAutoFarm = 3;
    public const int RandomHungerEndValueWhenNotDeadmin = 20;
    public const int RandomHungerEndValueWhenNotDeadMax = 60;

    private const int WellFed = 100;

    [Inject] private readonly UiService _uiService = null!;

    private ModelCache _modelCache = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache) => _modelCache = modelCache;

    public bool IsStageAutoFarmable(StageDefinitionModel stage) =>
        stage.Type == Proto.StageDefinition.Type.GENERATED
        && _modelCache.Get<JourneyModel>().GetStarsForStage(stage.StageId) == RequiredStarsForAutoFarm;

    public virtual void StartFarming(
        StageModel stage, StageDefinitionModel definition, BalancingModel.RegionDefinitionModel region)
    {
        Unbuilt.Reached("Auto-farming");
        _uiService.ShowComingSoon();
    }

    /// <summary>A player who has survived gets the chests as one more event.</summary>
    public void InitWithProtoEvents(List<FarmingEventModel> events)
    {
        var farming = _modelCache.Get<FarmingModel>();
        farming.HasPlayerDied = events.Exists(happening => happening.IsKillingTrigger());
        farming.HasPlayerStarved = events.Exists(happening => happening.Trigger == FarmingTrigger.Starved);
        farming.HasFoodBuff = events.Exists(happening => happening.Trigger == FarmingTrigger.FoodBuff);
        farming.EndHungerValue = farming switch
        {
            { HasFoodBuff: true } => WellFed,
            { HasPlayerStarved: true } => 0,
            _ => RandomStream.Shared.Range(RandomHungerEndValueWhenNotDeadmin, RandomHungerEndValueWhenNotDeadMax),
        };
        if (!farming.HasPlayerDied)
            farming.Events.Add(new FarmingEventModel { Trigger = FarmingTrigger.MiniGame });
    }
}
