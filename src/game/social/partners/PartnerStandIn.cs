namespace ORV.Controller;

/// <summary>Looks like the partner of the last stage, for a portrait after that stage is gone.</summary>
public sealed class PartnerStandIn : CharacterCustomizationController
{
    [Inject] private readonly ModelCache _models = null!;

    public override BaseCharacterModel? GetBaseCharacterModel()
    {
        if (_models.Get<StageModel>().CoopPartnerModel is not { } partner)
            return null;

        var look = new PartnerLook(partner, isCompanion: false);
        look.Colour(this, ResourceLinkingService.GetPortraitsResourceLink());
        look.Dress(ResourceLinkingService.GetCoopResourceLink()!);
        return partner;
    }
}
