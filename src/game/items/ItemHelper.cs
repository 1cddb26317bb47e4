/*
 * Builds translation keys from an item's type and qualities, and finds colours and sprites under
 * the name of its rarity. The full name joins the item's own name and its suffix quality through a
 * format that depends on the locale. Rarity colours and sprites all pass through one asset lookup,
 * which may find nothing. The class keeps no state between calls, so they need no order.
 */
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Helpers;

/// <summary>Turns items and their rarities into the words, colours and pictures that screens show.</summary>
public class ItemHelper(LocalizationService localizationService, ResourceLinkingService resourceLinkingService)
{
    private const string NamePrefix = "Items.Type_";
    private const string PremiumQuality = "quality_premium";

    public static bool HasMissingTranslation(string text) => text.StartsWith('!');

    public static string ConvertColorToRGBHex(Color color) => ColorUtils.ToRgbHex(color);

    public string GetItemName(ItemDefinition definition) => localizationService.GetTranslation(NamePrefix + definition.Type);

    public string GetItemDescription(ItemDefinition definition) =>
        localizationService.GetTranslation($"Items.Description_{definition.Type}");

    /// <summary>An item has a name of its own for each prefix quality, because languages inflect the prefix.</summary>
    public string GetItemNameLocaKey(InventoryItemModel item)
    {
        string quality = item.PrefixQualityDefinition?.Type ?? "";
        // The last underscore stays in the ending: type "Sword" with "quality_fine" gives
        // "Items.Type_Sword_fine". A quality without an underscore, or none at all, leaves the
        // plain key.
        int lastWord = quality.LastIndexOf('_');
        return NamePrefix + item.ItemDefinition.Type + (lastWord < 0 ? "" : quality[lastWord..]);
    }

    /// <summary>Name and suffix quality in the word order of the current language.</summary>
    public string GetFullItemName(InventoryItemModel item)
    {
        string name = localizationService.GetTranslation(GetItemNameLocaKey(item));
        // Premium suffix qualities add no word to the name, and neither does a missing or empty
        // one.
        string suffix = item.SuffixQualityDefinition?.Type is { Length: > 0 } quality
            && !quality.StartsWith(PremiumQuality, StringComparison.Ordinal)
                ? localizationService.GetTranslation($"ItemQualities.{quality}")
                : "";
        string format = localizationService.GetTranslation($"ItemNameFormatting.{localizationService.GetLocale()}");
        // A leading '!' marks a locale without a format, which then gets the name first and the
        // suffix second.
        return string.Format(HasMissingTranslation(format) ? "{0} {1}" : format, name, suffix);
    }

    public string GetFullItemNameWithRarity(InventoryItemModel item) =>
        $"{GetRarityAsColoredString(item.GetRarity())} {GetFullItemName(item)}";

    public string GetRarityTranslation(ItemRarity rarity) => localizationService.GetTranslation($"ItemRarities.{rarity}");

    public string GetRarityAsColoredString(ItemRarity rarity) =>
        ColorUtils.Colorize(ColorOf(rarity), GetRarityTranslation(rarity));

    public string GetRarityHexColorAsString(ItemRarity rarity) => ConvertColorToRGBHex(ColorOf(rarity));

    public Sprite? GetCorrectRaritySpriteFromRecourseLink(ItemRarity rarity) => LinkOf(rarity)?.CircleBackgroundSprite;

    /// <summary>The rarity is counted from 1 and clamped to those that exist.</summary>
    public Sprite? GetCorrectRaritySpriteFromResourceLink(int rarity) =>
        GetCorrectRaritySpriteFromRecourseLink((ItemRarity)(Math.Clamp(rarity, 1, (int)ItemRarity.Legendary + 1) - 1));

    private Color ColorOf(ItemRarity rarity) => LinkOf(rarity)?.Color ?? Color.White;

    /// <summary>
    /// The enum member's name is the asset's key, so renaming a member loses its link.
    /// </summary>
    private ItemRarityResourceLink? LinkOf(ItemRarity rarity) =>
        resourceLinkingService.Get<ItemRarityResourceLink>(rarity.ToString());
}
