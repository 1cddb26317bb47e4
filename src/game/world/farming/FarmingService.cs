using ORV.Models;
using static ORV.Models.FarmingEventModel;

namespace ORV.Services;

/// <summary>Works out how a farming run has ended.</summary>
public class FarmingService
{
    public const int RandomHungerEndValueWhenNotDeadmin = 20;
    public const int RandomHungerEndValueWhenNotDeadMax = 60;

    private const int WellFed = 100;

    private ModelCache _modelCache = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache) => _modelCache = modelCache;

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
