/*
 * Fills one perk's row with icon, name and chance, and switches its look between unlocked and
 * locked. The setters return the slot itself, so calls can be chained. SetPercentage ends in
 * SetUnlocked, so the chance alone decides the look unless SetUnlocked is called after it.
 */
namespace ORV.Views;

/// <summary>One perk in the profile: its chance, or a lock while it has none.</summary>
public sealed class PerkSlot : Component
{
    private const float LockedIconAlpha = 0.5f;

    public Button Button = null!;
    public Image Icon = null!;
    public Text PerkName = null!;
    public Text Percentage = null!;
    public Text? Locked;
    public Color ActiveColor;
    public Color LockedColor;
    public GameObject Lock = null!;
    public CanvasGroup IconCanvas = null!;

    public PerkSlot SetIcon(Sprite? icon)
    {
        Icon.Sprite = icon;
        return this;
    }

    public PerkSlot SetHeadline(string headline)
    {
        PerkName.Value = headline;
        return this;
    }

    public PerkSlot SetClickCallback(Action callback)
    {
        Button.OnClick.SetListener(callback);
        return this;
    }

    public PerkSlot SetPercentage(float chance)
    {
        // The chance is already in percent: 12.5f reads as 12.5 with a percent sign, not as 1250.
        Percentage.Value = $"{chance:G7}%";
        // Zero or less locks the slot, which also hides the text just written.
        return SetUnlocked(chance > 0);
    }

    public PerkSlot SetUnlocked(bool active)
    {
        PerkName.Color = active ? ActiveColor : LockedColor;
        IconCanvas.Alpha = active ? 1 : LockedIconAlpha;
        IconCanvas.Greyscale = active ? 0 : 1;
        Percentage.GameObject.SetActive(active);
        Lock.SetActive(!active);
        Locked?.GameObject.SetActive(!active);
        return this;
    }
}
