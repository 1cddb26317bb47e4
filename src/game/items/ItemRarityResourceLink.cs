/*
 * Holds data only; ItemHelper finds it by the rarity's name and reads its circle background and
 * Color.
 */
namespace ORV.ResourceLinking;

/// <summary>The colours and backgrounds of one rarity.</summary>
public class ItemRarityResourceLink : Asset
{
    public string Type = "";
    public Sprite? SquaredBackgroundSprite;
    public Sprite? CircleBackgroundSprite;
    public Sprite? CampInventoryBackgroundSprite;
    public Color Color;
    public Color OuterColor;
    public Color InnerColor;
    public Texture? DissolveMap;
    public Texture? ColorRamp;
}
