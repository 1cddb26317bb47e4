/*
 * Stores an amount, shows or hides the badge's parts by it and plays the glow; the full
 * notification is switched separately.
 */
namespace ORV.Views;

/// <summary>The red badge that counts what waits behind a button; it is not there below 1.</summary>
public sealed class HudNotification : Component
{
    public Image? RedBackground;
    public Image Glow = null!;
    public Image FullNotification = null!;
    public Text AmountText = null!;
    [Animates("Glow")] public Animator Animator = null!;

    private int _value;

    public int GetAmount() => _value;

    /// <summary>
    /// Each call with an amount of at least 1 triggers the glow, even when the amount is unchanged.
    /// Zero or less hides the parts but is still stored for GetAmount.
    /// </summary>
    public void SetAmount(int amount)
    {
        _value = amount;
        bool isShown = amount >= 1;
        RedBackground?.GameObject.SetActive(isShown);
        Glow.GameObject.SetActive(isShown);
        AmountText.GameObject.SetActive(isShown);
        AmountText.Value = amount.ToString();
        if (isShown)
            TriggerAnimation();
    }

    public void TriggerAnimation() => Animator.SetTrigger("Glow");

    /// <summary>
    /// Independent of the amount: SetAmount neither shows nor hides this image.
    /// </summary>
    public void SetFullNotification(bool isFull) => FullNotification.GameObject.SetActive(isFull);
}
