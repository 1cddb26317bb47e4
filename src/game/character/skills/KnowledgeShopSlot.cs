/*
 * Keeps one row's picked amount within its limits and reports it to a listener, and shows the
 * owned amount beside it. Clicks and holds on the two buttons both go through SetSelectedAmount,
 * and holding speeds up the repeats. SetOwnedAmount either writes the number at once or counts to
 * it while icon and text pulse. Init wires the buttons and reports the start amount to a listener
 * that is already set.
 */
namespace ORV.Views;

/// <summary>The row of one kind of knowledge in the shop: how much the player has, and how much is picked.</summary>
public sealed class KnowledgeShopSlot : Component
{
    public const int MaxKnowledgeValue = 999;
    public const int MinKnowledgeValue = 0;

    private const float TimeUntilMaxFrequency = 3;
    /// <summary>
    /// Despite its name this is a delay in seconds: the longest one, used when a hold begins.
    /// MinHoldFrequency is the shortest.
    /// </summary>
    private const float MaxHoldFrequency = 0.2f;
    private const float MinHoldFrequency = 0.01f;
    private const float OwnAmountAnimationDuration = 1;
    private const float OwnAmountIconAnimationScale = 1.1f;

    public Proto.KnowledgeType KnowledgeType;
    public Text SelectedAmountText = null!;
    public HoldButton IncreaseButton = null!;
    public HoldButton DecreaseButton = null!;
    public Transform OwnedAmountIcon = null!;
    public Text OwnedAmountText = null!;

    private int _selectedAmount;
    private int _shownAmount;
    private Action<Proto.KnowledgeType, int>? _selectedValueChangedAction;

    /// <summary>The seconds between two repeats: they shorten smoothly for as long as a button is held.</summary>
    public static float CalcHoldFrequency(float holdTime)
    {
        float share = Maths.Clamp01(holdTime / TimeUntilMaxFrequency);
        // The eased share starts and ends gently: 0.2 s between repeats at the start, 0.105 s
        // after 1.5 s, and 0.01 s from 3 s on, where the clamp holds it.
        return float.Lerp(MaxHoldFrequency, MinHoldFrequency, share * share * (3 - 2 * share));
    }

    public void Init(int startAmount)
    {
        SetSelectedAmount(startAmount);
        Wire(IncreaseButton, +1);
        Wire(DecreaseButton, -1);
    }

    public int GetSelectedAmount() => _selectedAmount;

    public void SetSelectedAmount(int amount)
    {
        // A step past a limit is clamped, not refused: 999 + 1 stays 999, and the listener is
        // still told.
        _selectedAmount = Math.Clamp(amount, MinKnowledgeValue, MaxKnowledgeValue);
        SelectedAmountText.Value = $"{_selectedAmount}";
        _selectedValueChangedAction?.Invoke(KnowledgeType, _selectedAmount);
    }

    public void SetSelectedAmountChangedListener(Action<Proto.KnowledgeType, int>? listener) =>
        _selectedValueChangedAction = listener;

    public void SetOwnedAmount(int value, bool animate)
    {
        // A running count is stopped first, or two tweens would write the same text. The scale is
        // then reset, since a pulse cut short may leave it enlarged.
        StopAllRoutines();
        SetPulse(1);
        if (animate)
            AnimateOwnedAmount(value);
        else
            SetOwnedAmountImmediately(value);
    }

    private void Wire(HoldButton button, int step)
    {
        button.OnClick.SetListener(() => SetSelectedAmount(_selectedAmount + step));
        button.OnHold.SetListener(() =>
        {
            // Set anew on each repeat from the time held so far, which is what makes the steps
            // come faster.
            button.FireHoldFrequency = CalcHoldFrequency(button.HoldTime);
            SetSelectedAmount(_selectedAmount + step);
        });
    }

    /// <summary>Counts up, with one beat for each point gained.</summary>
    private void AnimateOwnedAmount(int target)
    {
        // Taken before the tween starts, because the tween moves _shownAmount as it runs. After an
        // interrupted count it starts from the number last shown.
        int gain = target - _shownAmount;
        StartRoutine(new Tween(OwnAmountAnimationDuration).Play(_shownAmount, target, SetOwnedAmountImmediately));
        // No pulse when the amount stays or falls; this also keeps the division below from meeting
        // zero.
        if (gain < 1)
            return;

        // Each point gets one leg up and one down, fitted into the time of the count: a gain of 5
        // gives 10 legs of 0.1 s, 1 s together.
        var beats = new Tween(OwnAmountAnimationDuration / 2 / gain) { Legs = 2 * gain };
        StartRoutine(beats.Play(1, OwnAmountIconAnimationScale, SetPulse));
    }

    private void SetOwnedAmountImmediately(float value)
    {
        // The tween passes fractions, and rounding down shows a number only once it is reached:
        // 4.9 still reads 4.
        _shownAmount = Maths.FloorToInt(value);
        OwnedAmountText.Value = $"{_shownAmount}";
    }

    private void SetPulse(float scale) => OwnedAmountIcon.LocalScale = OwnedAmountText.Transform.LocalScale = new Vector3(scale);
}
