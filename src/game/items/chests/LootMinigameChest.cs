/*
 * Keeps in _isOpened whether the chest has been opened, and steers the animator and the price
 * button by it. OpenChest sets the flag and nothing here clears it; Enabled picks the animation
 * from it each time the component comes on. The chest takes no payment: LootMinigameView binds
 * both buttons, pays, and passes in the price.
 */
namespace ORV.Views;

/// <summary>One chest of the choice at a stage's end, with the price for opening it as well.</summary>
public sealed class LootMinigameChest : Component
{
    private const string IdleTrigger = "idle";
    private const string OpenTrigger = "open";
    private const string OpenedState = "Opened";
    private const float LeastDelayBeforeIdle = 0.2f;
    private const float MostDelayBeforeIdle = 1.2f;

    [Animates(IdleTrigger, OpenTrigger, OpenedState)] public Animator OpenAnimator = null!;
    public Button ClosedButton = null!;
    public Button PremiumButton = null!;
    public Text PremiumButtonText = null!;

    private bool _isOpened;

    public bool HasPrice => PremiumButton.GameObject.ActiveSelf;

    public bool IsOpened() => _isOpened;

    public void OpenChest()
    {
        // A second call must not set the trigger again, or an open chest could be sent through its
        // opening once more.
        if (!_isOpened)
            OpenAnimator.SetTrigger(OpenTrigger);
        _isOpened = true;
    }

    /// <summary>
    /// Safe to call on a whole row of chests: an opened one gets its button switched off, so only
    /// closed ones offer a price.
    /// </summary>
    public void ShowPremiumButton() => PremiumButton.GameObject.SetActive(!_isOpened);

    public void HidePremiumButton() => PremiumButton.GameObject.SetActive(false);

    public void SetPremiumCost(int cost) => PremiumButtonText.Value = $"{cost}";

    // An animator forgets its state while another popup covers the chests.
    protected override void Enabled()
    {
        if (_isOpened)
            OpenAnimator.Play(OpenedState);
        else
            StartRoutine(IdleOutOfStep());
    }

    private IEnumerator<Wait> IdleOutOfStep()
    {
        yield return Wait.Seconds(RandomStream.Shared.Range(LeastDelayBeforeIdle, MostDelayBeforeIdle));
        // The player may open the chest during the wait of up to 1.2 seconds, and an idle trigger
        // would then follow the opening.
        if (!_isOpened)
            OpenAnimator.SetTrigger(IdleTrigger);
    }
}
