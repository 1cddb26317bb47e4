/*
 * Fills an attribute row with name, icon and value, and marks the change as better or worse.
 * SetAttributeName must come before SetValue, as it stores whether a lower number is better for
 * this attribute; Initialize keeps that order.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>A row that shows how much something raises or lowers one attribute.</summary>
public sealed class AttributesSlot : Component
{
    public Image Icon = null!;
    public Text AttributeName = null!;
    public Text AttributeValue = null!;
    public GameObject StatNegativeArrow = null!;
    public GameObject StatPositiveArrow = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;

    /// <summary>
    /// Belongs to the last attribute named and is read by SetValue for the arrows.
    /// </summary>
    private bool _isLessBetter;

    public void Initialize(ModifierType type, Sprite? icon, float value, bool isPercentage)
    {
        SetAttributeName(type);
        SetIcon(icon);
        SetValue(value, isPercentage);
    }

    public void SetAttributeName(ModifierType type)
    {
        _isLessBetter = type.IsLessBetter();
        AttributeName.Value = _localizationService.GetTranslation(type.GetModifierNameLoca());
    }

    public void SetIcon(Sprite? icon) => Icon.Sprite = icon;

    /// <summary>A percentage comes as a factor: 1.25 shows as 25%. Green is better, whichever way the number went.</summary>
    public void SetValue(float value, bool isPercentage)
    {
        float change = isPercentage ? (value - 1) * 100 : value;
        // A percentage keeps its sign, so 0.8 shows as -20%, while a flat -5 shows as 5 and leaves
        // the direction to the arrow.
        AttributeValue.Value = isPercentage ? $"{change:0}%" : $"{MathF.Abs(change)}";
        // With less being better, a change of -20 lights the positive arrow. A change of 0 lights
        // neither.
        StatPositiveArrow.SetActive(_isLessBetter ? change < 0 : change > 0);
        StatNegativeArrow.SetActive(_isLessBetter ? change > 0 : change < 0);
        // The half turn makes the arrows point the way the number went when less is better.
        StatPositiveArrow.Transform.LocalEulerAngles = StatNegativeArrow.Transform.LocalEulerAngles =
            new(0, 0, _isLessBetter ? 180 : 0);
    }
}
