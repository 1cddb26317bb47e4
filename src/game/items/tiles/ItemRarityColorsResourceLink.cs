/*
 * Holds the rarity colours as an asset and looks them up through GetColor, which gives the Common
 * colour for Common itself and for any rarity without an arm of its own.
 */
using static ORV.Models.BalancingModel;

namespace ORV.ResourceLinking;

/// <summary>A colour for each rarity.</summary>
public class ItemRarityColorsResourceLink : Asset
{
    public Color RarityCommon;
    public Color RarityUncommon;
    public Color RarityEpic;
    public Color RarityLegendary;
    public Color RarityRare;

    public Color GetColor(ItemRarity rarity) => rarity switch
    {
        ItemRarity.Uncommon => RarityUncommon,
        ItemRarity.Rare => RarityRare,
        ItemRarity.Epic => RarityEpic,
        ItemRarity.Legendary => RarityLegendary,
        _ => RarityCommon,
    };
}
