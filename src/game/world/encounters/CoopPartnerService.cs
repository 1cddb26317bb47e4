using ORV.Models;

namespace ORV.Services;

/// <summary>Knows how the partner who lies in the current stage is doing.</summary>
public class CoopPartnerService(ModelCache modelCache)
{
    public bool IsCoopPartnerCollectable() =>
        modelCache.Get<StageModel>().CoopPartnerModel is { CoopPartnerStatus: CoopPartnerModel.CoopStatus.Unconscious };
}
