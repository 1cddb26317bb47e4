/*
 * Renders one attribute row: name, icon, signed value, comparison arrow and optional difference
 * text. Initialize does the work and stores the modifier type first, because the formatting, the
 * arrows and the tooltip read it. Factor types are held as multipliers around 1 and shown as
 * percentages, while other types are shown as they are. SetRarityHighlight is a separate step that
 * has to follow Initialize, which hides the highlight.
 */
using ORV.Helpers;
using ORV.Models.Embedded;
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One row of a <see cref="ModifierComponent"/>: an attribute, its signed value and how that compares.</summary>
public sealed class ModifierAttributeSlot : Component
{
    public Image Icon = null!;
    public Text AttributeName = null!;
    public Text AttributeValue = null!;
    public GameObject StatNegativeArrow = null!;
    public GameObject StatPositiveArrow = null!;
    public GameObject StatEqualArrow = null!;
    public Image? Background;
    public Image? RarityHighlight;

    /// <summary>Tells beside the arrow by how much.</summary>
    public Text? DifferenceText;
    public Color BetterColor;
    public Color WorseColor;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    [Transient]
    public ModifierType ModifierType { get; private set; }

    public void Initialize(
        ModifierType type,
        Sprite? icon,
        float actualValue,
        float difference,
        bool showDifference,
        ModifierComponentColorsResourceLink colors)
    {
        ModifierType = type;
        AttributeName.Value = _localizationService.GetTranslation(type.GetModifierNameLoca());
        Icon.Sprite = icon;
        SetValue(actualValue);
        SetDifference(difference, showDifference);
        SetColorScheme(colors);
        if (GetComponent<Button>() is { } button)
            button.OnClick.SetListener(OpenTooltip);
    }

    /// <summary>Marks a value that the item owes to its qualities.</summary>
    public void SetRarityHighlight(ModifierComponentColorsResourceLink colors, ItemRarity rarity)
    {
        RarityHighlight?.Sprite = colors.GetHighlightSprite(rarity);
        // Without a sprite for this rarity the highlight stays hidden.
        RarityHighlight?.GameObject.SetActive(RarityHighlight.Sprite.Exists());
    }

    public void OpenTooltip() => _tooltipHelper.ShowSimpleTextTooltip(
        this.ScreenCenter, AttributeName.Value, _localizationService.GetTranslation(ModifierType.GetModifierDescriptionLoca()));

    private void SetValue(float value)
    {
        // A factor of 1.15 becomes 15 and reads "+ 15 %", while 0.9 becomes -10 and reads "- 10
        // %". The sign is written here because Format drops it.
        float shown = AsShown(value);
        AttributeValue.Value = (shown < 0 ? "- " : shown > 0 ? "+ " : "") + Format(shown);
    }

    /// <summary>Green is better and red is worse, whichever way the number went.</summary>
    private void SetDifference(float difference, bool isShown)
    {
        // A factor's neutral point is 1, not 0, so a difference of 1.2 counts as 0.2 above
        // neutral.
        float beyondNeutral = ModifierType.IsFactorPercentage() ? difference - 1 : difference;
        // Deviations within the precision count as equal, so float noise raises no arrow.
        int trend = MathF.Abs(beyondNeutral) <= Modifier.FloatingComparisonPrecision ? 0 : MathF.Sign(beyondNeutral);
        bool isLessBetter = ModifierType.IsLessBetter();
        // From here on a positive trend means better. For a type where less is better, a
        // difference of -5 gives -1, which flips to 1 and lights the positive arrow.
        trend = isLessBetter ? -trend : trend;
        // Both arrows are turned half round for such types, and set back to 0 otherwise, so a
        // reused row keeps no old rotation.
        StatPositiveArrow.Transform.LocalEulerAngles = StatNegativeArrow.Transform.LocalEulerAngles =
            new(0, 0, isLessBetter ? 180 : 0);
        StatPositiveArrow.SetActive(isShown && trend > 0);
        StatNegativeArrow.SetActive(isShown && trend < 0);
        StatEqualArrow.SetActive(isShown && trend == 0);

        DifferenceText?.GameObject.SetActive(isShown);
        // The text carries no sign, only the size; an equal value leaves it empty, so the colour
        // chosen below does not show.
        DifferenceText?.Value = trend == 0 ? "" : Format(AsShown(difference));
        DifferenceText?.Color = trend > 0 ? BetterColor : WorseColor;
    }

    private void SetColorScheme(ModifierComponentColorsResourceLink colors)
    {
        if (Background.Exists())
        {
            Background.Sprite = colors.Background;
            Background.IsEnabled = colors.Background.Exists();
            Background.Color = colors.BackgroundColor;
        }

        AttributeName.Color = colors.AttributeNameColor;
        AttributeValue.Color = colors.AttributeValueColor;
        RarityHighlight?.GameObject.SetActive(false);
    }

    /// <summary>
    /// Turns a multiplier into its distance from 1 in percent; absolute percentages pass unchanged
    /// and merely get the percent sign in Format.
    /// </summary>
    private float AsShown(float value) => ModifierType.IsFactorPercentage() ? (value - 1) * 100 : value;

    private string Format(float shown) =>
        MathUtils.RoundToIntLikeJava(MathF.Abs(shown))
        + (ModifierType.IsFactorPercentage() || ModifierType.IsAbsolutePercentage() ? " %" : "");
}
