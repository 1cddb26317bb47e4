namespace ORV.ResourceLinking;

/// <summary>The icon of a perk.</summary>
public class PerkResourceLink : Asset
{
    public Sprite? PerkIcon;
}
