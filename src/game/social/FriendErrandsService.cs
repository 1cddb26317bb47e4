namespace ORV.Services;

/// <summary>
/// The errands that friends ask for. They are not built yet, so their building stays hidden and nobody stands at it.
/// </summary>
public class FriendErrandsService
{
    public virtual bool ShouldShowBuilding() => false;

    public virtual bool IsEnabledAndUnlocked() => false;

    public virtual CoopPartnerModel? GetCoopPartnerForCampBuilding() => null;
}
