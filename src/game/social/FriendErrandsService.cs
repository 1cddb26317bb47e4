namespace ORV.Services;

/// <summary>
/// The errands that friends ask for. They are not built yet, so their building stays hidden and nobody stands at it.
/// </summary>
public class FriendErrandsService
{
    public virtual bool ShouldShowBuilding()
    {
        Unbuilt.Reached("Errands for friends");
        return false;
    }

    public virtual CoopPartnerModel? GetCoopPartnerForCampBuilding()
    {
        Unbuilt.Reached("Errands for friends");
        return null;
    }
}
