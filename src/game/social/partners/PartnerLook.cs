using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Controller;

/// <summary>Colours and clothes for a partner, who brings few of their own; one id always gives the same.</summary>
/// <remarks>It has a random stream of its own: seeding the shared one would make the game's later rolls repeat.</remarks>
internal sealed class PartnerLook(CoopPartnerModel partner, bool isCompanion)
{
    private readonly RandomStream _random = new(partner.Id);

    public void Colour(CharacterCustomizationController figure, PortraitsResourceLink faces)
    {
        var complexion = faces.Complexions[partner.Face];
        (figure.SkinColor, figure.EyeColor, figure.HairColor) = isCompanion
            ? (CoopPartnerController.ShellySkinColor, CoopPartnerController.ShellyEyeColor, CoopPartnerController.ShellyHairColor)
            : (complexion.Skin, complexion.Eyes, complexion.Hair);
    }

    public void Dress(PlayerCharacterResourceLink wardrobe)
    {
        if (isCompanion)
            partner.Equipment.Clear();
        FillIn(ItemCategory.Head, isCompanion ? ["item_HEAD_Bandana"] : wardrobe.RandomCoopHeadEquip);
        FillIn(ItemCategory.Torso, isCompanion ? ["item_TORSO_NpcTorso03"] : wardrobe.RandomCoopChestEquip);
    }

    public int Pick(List<string> choice) => _random.Range(0, choice.Count);

    private void FillIn(ItemCategory category, List<string> choice)
    {
        if (!partner.Equipment.Exists(item => item.ItemDefinition.Category == category))
            partner.Equipment.Add(CoopPartnerController.CreateFakeItem(choice[Pick(choice)], category));
    }
}
