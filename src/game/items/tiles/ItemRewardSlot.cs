/*
 * Shows an icon and a value, where the value's sign selects which of three style objects is
 * active. SetValue then writes the text and toggles the arrow inside that object only.
 */
using ORV.Tools;

namespace ORV.Views;

/// <summary>An icon with a value, in one of three styles: gain, loss or neither.</summary>
public sealed class ItemRewardSlot : Component
{
    public Image Icon = null!;
    public GameObject StatNegative = null!;
    public GameObject StatPositive = null!;
    public GameObject StatNeutral = null!;
    public Color BrightColor;
    public Color DarkColor;

    public void Initialize(Sprite? icon, float value, bool percentage, bool brightBackground)
    {
        SetIcon(icon);
        SetValue(value, percentage, showArrow: true);
        SetColor(brightBackground);
    }

    public void SetIcon(Sprite? icon) => Icon.Sprite = icon;

    public void SetValue(float value, bool isPercentage, bool showArrow)
    {
        StatPositive.SetActive(value > 0);
        StatNegative.SetActive(value < 0);
        StatNeutral.SetActive(value == 0);

        var style = value > 0 ? StatPositive : value < 0 ? StatNegative : StatNeutral;
        // The percentage is taken as it stands, so 25 shows as 25%, and it keeps its sign; a flat
        // -3.5 shows as 3.5.
        style.GetComponentInChildren<Text>(includeInactive: true)?.Value =
            isPercentage ? $"{MathUtils.RoundToIntLikeJava(value)}%" : $"{MathF.Abs(value):G7}";
        // Inactive children are searched too, or an arrow hidden by an earlier call could not be
        // found and shown again.
        style.GetComponentInChildren<Image>(includeInactive: true)?.GameObject.SetActive(showArrow);
    }

    public void SetColor(bool brightBackground) => RequireComponent<Image>().Color = brightBackground ? BrightColor : DarkColor;

    public void SetClickAction(Action? action) => RequireComponent<Button>().OnClick.SetListener(action);
}
