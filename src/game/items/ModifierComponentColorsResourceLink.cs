/*
 * Holds the look of an attribute row and picks the highlight sprite that matches an item's rarity.
 */
using static ORV.Models.BalancingModel;

namespace ORV.ResourceLinking;

/// <summary>The colours of a row that shows an item's attribute.</summary>
public class ModifierComponentColorsResourceLink : Asset
{
    public Color AttributeNameColor;
    public Color AttributeValueColor;
    public Color BackgroundColor;
    public Sprite? Background;
    public Sprite? HighlightUncommon;
    public Sprite? HighlightRare;
    public Sprite? HighlightEpic;
    public Sprite? HighlightLegendary;

    /// <summary>
    /// Null for a rarity without a highlight of its own, and also when the matching sprite is
    /// unset.
    /// </summary>
    public Sprite? GetHighlightSprite(ItemRarity rarity) => rarity switch
    {
        ItemRarity.Uncommon => HighlightUncommon,
        ItemRarity.Rare => HighlightRare,
        ItemRarity.Epic => HighlightEpic,
        ItemRarity.Legendary => HighlightLegendary,
        _ => null,
    };
}
