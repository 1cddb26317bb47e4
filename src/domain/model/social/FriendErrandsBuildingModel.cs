namespace ORV.Models;

/// <summary>The friend who stands at the camp's errand building today.</summary>
public sealed class FriendErrandsBuildingModel : IModel
{
    public CoopPartnerModel? CurrentCoopPartner { get; set; }
    public DateTime UpdateTime { get; set; }

    public bool IsOutdated(DateTime now) => UpdateTime.Date < now.Date;
}
