namespace ORV.Controller;

/// <summary>The friend who stands at the errands' building, or a stand-in; a friend looks the same at every visit.</summary>
public sealed class FriendBuildingController : Villager
{
    /// <summary>Its lists dress the stand-in.</summary>
    public PlayerCharacterResourceLink DarerirResourceLink = null!;

    /// <summary>The look is settled here, before the first part is built.</summary>
    public override BaseCharacterModel GetBaseCharacterModel()
    {
        var friend = GetFriendOrDarerirModel();
        if (FriendErrandsService.ShouldShowBuilding())
        {
            var look = new PartnerLook(friend, isCompanion: false);
            look.Colour(this, ResourceLinkingService.GetPortraitsResourceLink());
            look.Dress(ResourceLinkingService.GetCoopResourceLink()!);
        }
        return friend;
    }

    public CoopPartnerModel GetFriendOrDarerirModel() =>
        FriendErrandsService.GetCoopPartnerForCampBuilding() ?? GetDarerirCharacterModel();

    public CoopPartnerModel GetDarerirCharacterModel()
    {
        var standIn = new CoopPartnerModel();
        new PartnerLook(standIn, isCompanion: false).Dress(DarerirResourceLink);
        return standIn;
    }
}
