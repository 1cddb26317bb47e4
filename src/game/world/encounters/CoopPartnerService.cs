using ORV.Objectives.Events;
using ORV.Tools;
using static ORV.Models.CoopPartnerModel;

namespace ORV.Services;

/// <summary>Knows how the partner who lies in the current stage is doing, and tells the server when that changes.</summary>
public class CoopPartnerService(ModelCache modelCache, ORVMessageBroker messageBroker)
{
    /// <summary>The story's companion, who is no player.</summary>
    public const int DarerirCharacterId = -1;

    private CoopPartnerModel? Partner => modelCache.Get<StageModel>().CoopPartnerModel;

    public bool IsCoopPartnerCollectable() => Partner is { CoopPartnerStatus: CoopStatus.Unconscious };

    public void PickupCoopPartner()
    {
        Partner?.CoopPartnerStatus = CoopStatus.Discovered;

        // The stage may have been made long ago, and they now walk beside the player.
        Partner?.LastLogin = TimeUtils.GetDateTimeNow();
        messageBroker.Pub(new CoopPartnerPickupEvent());
        messageBroker.Pub(RequestMapping.encounterCoopDiscovered());
    }

    public void CoopPartnerDied()
    {
        Partner?.CoopPartnerStatus = CoopStatus.Dead;
        messageBroker.Pub(new CoopPartnerDeathEvent());
        messageBroker.Pub(RequestMapping.encounterCoopDied());
    }
}
