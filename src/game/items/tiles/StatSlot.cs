/*
 * Shows one attribute as an icon, a header and a number, with colour and arrows telling whether it
 * lies above or below its base. The setters return the slot so that they chain, but order matters:
 * SetCurrentValue compares with what SetBaseValue stored, so the base comes first, as in
 * Initialize.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Tools;

namespace ORV.Views;

/// <summary>One of the character's attributes, coloured by how it stands to its base value.</summary>
public sealed class StatSlot : Component
{
    private const float Tolerance = 0.001f;

    public Image Icon = null!;
    public Text Header = null!;
    public Text CurrentValue = null!;
    public GameObject PositiveArrow = null!;
    public GameObject NegativeArrow = null!;
    public Color PositiveColor;
    public Color NegativeColor;
    public Color NeutralColor;

    private float _baseValue;

    public StatSlot Initialize(Sprite? icon, string header, bool percentage, float baseValue, float currentValue) =>
        SetIcon(icon).SetName(header).SetBaseValue(baseValue).SetCurrentValue(currentValue, percentage);

    public StatSlot SetIcon(Sprite? icon)
    {
        Icon.Sprite = icon;
        return this;
    }

    public StatSlot SetName(string header)
    {
        Header.Value = header;
        return this;
    }

    public StatSlot SetBaseValue(float value)
    {
        _baseValue = value;
        return this;
    }

    public StatSlot SetCurrentValue(float value, bool percentage)
    {
        CurrentValue.Value = percentage
            ? $"{MathUtils.RoundToIntLikeJava(value)}%"
            : MathUtils.RoundToFloatLikeJava(MathF.Abs(value), 1).ToString(LocalizationManager.Instance.GetLocale().ToCulture());
        // Differences under 0.001 count as none, so 10.0004 against 10 stays neutral with both
        // arrows off, while 12 gives 1 and 8 gives -1. The signed value is compared, although
        // plain numbers are printed without their sign.
        int trend = MathF.Abs(value - _baseValue) < Tolerance ? 0 : MathF.Sign(value - _baseValue);
        CurrentValue.Color = trend > 0 ? PositiveColor : trend < 0 ? NegativeColor : NeutralColor;
        PositiveArrow.SetActive(trend > 0);
        NegativeArrow.SetActive(trend < 0);
        return this;
    }
}
