namespace ORV.ResourceLinking;

/// <summary>A special offer that sells a building.</summary>
public class SpecialBuildingOfferResourceLink : SpecialOfferResourceLink
{
    public Sprite? BuildingOfferSprite;
}
