using ORV.ResourceLinking;
using static ORV.Models.BalancingModel.ItemDefinition;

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
            // A stream of its own: seeding the shared one would make the game's later rolls repeat.
            var random = new RandomStream(friend.Id);
            ApplySkinEyeAndHairColors(random);
            ApplyCoopPartnerEquip(friend, random);
        }
        return friend;
    }

    public CoopPartnerModel GetFriendOrDarerirModel() =>
        FriendErrandsService.GetCoopPartnerForCampBuilding() ?? GetDarerirCharacterModel();

    public CoopPartnerModel GetDarerirCharacterModel()
    {
        var standIn = new CoopPartnerModel();
        Dress(standIn, DarerirResourceLink, RandomStream.Shared);
        return standIn;
    }

    public void ApplySkinEyeAndHairColors(RandomStream random) =>
        (SkinColor, EyeColor, HairColor) = (random.NextValue(), random.NextValue(), random.NextValue());

    public void ApplyCoopPartnerEquip(CoopPartnerModel friend, RandomStream random) =>
        Dress(friend, ResourceLinkingService.GetCoopResourceLink()!, random);

    private static void Dress(CoopPartnerModel person, PlayerCharacterResourceLink wardrobe, RandomStream random)
    {
        FillIn(ItemCategory.Head, wardrobe.RandomCoopHeadEquip);
        FillIn(ItemCategory.Torso, wardrobe.RandomCoopChestEquip);

        void FillIn(ItemCategory category, List<string> choice)
        {
            if (!person.Equipment.Exists(item => item.ItemDefinition.Category == category))
                person.Equipment.Add(CoopPartnerController.CreateFakeItem(choice[random.Range(0, choice.Count)], category));
        }
    }
}
